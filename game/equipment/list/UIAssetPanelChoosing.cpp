// Choosing pieces, and the two things that are done with many at once: selling and locking.
#include "game/equipment/list/UIAssetPanel.h"

#include <algorithm>

#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

// Three ways to choose: the library reports every tap and stays open, a limit of one goes straight
// to Ok, and a larger limit toggles the piece. Once the limit is reached, a further piece isn't
// added, but chosen ones can still be taken out.
void UIAssetPanel::ClickAssetCB(UITemplateCard*, std::shared_ptr<Asset> asset) {
    if (!asset) return;
    selectingCardID = asset->assetID;
    const bool isLibrary = displayType == DisplayTypeData::EQUIP_LIBRARY;
    if (isLibrary || selectMaxCount == 1) {
        selectContents = {asset};
        return isLibrary ? selectCB(Assets(selectContents)) : Ok();
    }
    if (AssetChoice::Holds(selectContents, asset->assetID))
        selectContents = AssetChoice::Without(selectContents, {asset});
    else if (std::ssize(selectContents) < selectMaxCount)
        selectContents.push_back(asset);
    SelectionChanged();
}

void UIAssetPanel::SelectAll() {
    // The limit is checked once and not for each piece. This relies on the longer Setup, which
    // shows the button when the limit equals the list's length, so the pieces added from that list
    // fit.
    if (std::ssize(selectContents) >= selectMaxCount) return;
    for (const auto& piece : AssetChoice::Without(forSelectAllList, selectContents))
        if (!SelectAllFilter || !SelectAllFilter(*piece)) selectContents.push_back(piece);
    SelectionChanged();
}

void UIAssetPanel::DeSelectAll() {
    // Takes out just what the filter let pass; a choice made in advance that the filter hides
    // remains.
    selectContents = AssetChoice::Without(selectContents, forSelectAllList);
    SelectionChanged();
}

void UIAssetPanel::SelectionChanged() {
    MarkRows();
    UpdateAllButtonState();
}

void UIAssetPanel::UpdateAllButtonState() {
    OptionalWidgets::Enable(removeAllButton, !selectContents.empty());
    OptionalWidgets::Enable(selectAllButton, std::ssize(selectContents) < selectMaxCount);
    // Without an OkStateCheck the button stays disabled, so a list for several pieces needs one.
    OptionalWidgets::Enable(okButton, OkStateCheck && OkStateCheck(selectContents));
}

void UIAssetPanel::RemoveThis() {
    // An empty choice tells the receiver that the piece was removed.
    selectCB({});
    Close();
}

void UIAssetPanel::Ok() {
    // Read before the callback, which might set this panel up again with another limit. A list for
    // several pieces stays open, so a question can be asked over it.
    const bool closes = selectMaxCount <= 1;
    // A copy is passed, so the receiver's list stays intact if selectContents changes during the
    // call.
    selectCB(Assets(selectContents));
    if (closes) Close();
}

// -- Selling and locking --

void UIAssetPanel::Extra_SellMode() {
    const engine::Ref<UIAssetPanel> selector = assetList.empty() ? nullptr : OpenEquipSelector();
    if (!selector) return;
    // Locked pieces are never offered for sale, whatever their kind allows.
    const Assets offered = AssetChoice::Those(
        assetList, [](const Asset& piece) { return !piece.isLocked && AssetChoice::IsSaleable(piece); });
    const auto ask = [this, selector](const Assets& pieces) {
        if (pieces.empty()) return;
        UIPopUp_::Open(Caption::Get("2_lobby_asset_CheckSellTitle_" + displayType),
                       Caption::Get("2_lobby_asset_CheckSellMsg_" + displayType),
                       {this, [this, selector, pieces] { Sell(*selector, pieces); }}, UIPopUp_::Action());
    };
    // The limit is the number offered: 3 pieces can all be chosen and confirmed with OK, while a
    // single one makes a tap ask at once and close the selector.
    selector->Setup(offered, displayType + "_sells", static_cast<int>(offered.size()), {}, {this, ask},
                    false);
    selector->OkStateCheck = [](const Assets& pieces) { return !pieces.empty(); };
    // Pieces with a binding are skipped by SelectAll but can still be tapped one by one.
    selector->SelectAllFilter = [](const Asset& piece) { return !piece.bindingAssetID.empty(); };
    selector->Open();
}

void UIAssetPanel::Extra_LockMode() {
    const engine::Ref<UIAssetPanel> selector = assetList.empty() ? nullptr : OpenEquipSelector();
    if (!selector) return;
    // Locked pieces stay in this list, since they are the ones that can be freed. Kinds that can't
    // be sold are left out.
    const Assets offered = AssetChoice::Those(assetList, AssetChoice::IsSaleable);
    const int most = std::max(2, static_cast<int>(offered.size()));  // 1 would make it a list to pick from
    selector->Setup(offered, displayType + "_locks", most, AssetChoice::Those(offered, AssetChoice::IsLocked),
                    {this, [this, selector](const Assets& chosen) { Lock(*selector, chosen); }}, false);
    // Has to follow Setup, which turns the mode off.
    selector->isLockMode = true;
    // An empty choice is valid here, as it frees every locked piece shown.
    selector->OkStateCheck = [](const Assets&) { return true; };
    selector->SelectAllFilter = nullptr;
    selector->Open();
}

void UIAssetPanel::Sell(UIAssetPanel& selector, const Assets& pieces) {
    ServerAPI::DoAction("equip", "sell", "", std::nullopt, Params{{"assetIDs", Asset::GetAssets(pieces)}},
                        UpdateAssetsCB(selector, true));
}

void UIAssetPanel::Lock(UIAssetPanel& selector, const Assets& chosen) {
    // Measured against what the selector's filter let pass, so hidden pieces keep their lock. With
    // nothing to change no request is sent.
    const std::vector<AssetLocker> changes = AssetChoice::LockChanges(selector.forSelectAllList, chosen);
    if (!changes.empty()) ServerAPI::LockAssets("Asset", changes, UpdateAssetsCB(selector, false));
}

// Whatever the answer, both lists then show what the client state holds.
ServerAPI::callback_sro UIAssetPanel::UpdateAssetsCB(UIAssetPanel& selector, bool ShowRewardResult) {
    // The selector is held by reference handle and tested when the answer arrives, as it may be
    // gone by then. This list is refreshed either way.
    const auto refresh = [this, selector = engine::Ref<UIAssetPanel>(&selector)] {
        RefreshAssetsCB();
        if (selector) selector->StartAnew();
    };
    const auto showProceeds = [ShowRewardResult](const ServerAPI::UserDataReply& reply) {
        LobbyMode* lobby = LobbyMode::instance();
        // Locking passes false for ShowRewardResult, so proceeds are shown for sales alone, and
        // then only if the answer has a reward list.
        if (ShowRewardResult && lobby && reply->rewardList)
            lobby->rewards.ShowRewards("2_lobby_resultTitle_equipSell", *reply->rewardList, 0,
                                       {&lobby->rewards, &LobbyRewards::PlayIdleGameGather});
    };
    return Request(this, {.refused = "2_lobby_asset_updateFailed", .ok = {this, &UIAssetPanel::Close}})
        .WithoutLobbyDuties()
        .Finally(refresh)
        .Merge(showProceeds);
}

// Rereads the pieces and starts a fresh choice: the locked pieces in lock mode, otherwise nothing.
// Setting isFirstTime keeps ShowList from replacing that choice when it compares the new list with
// the previous one.
void UIAssetPanel::StartAnew() {
    assetList = ClientData::instance().UpdateEquipListBaseOnTarget(assetList);
    selectContents = isLockMode ? AssetChoice::Those(assetList, AssetChoice::IsLocked) : Assets();
    isFirstTime = true;
    SortNFilterCB();
}
