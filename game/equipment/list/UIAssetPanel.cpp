/*
 * Shows a filtered and sorted list of pieces and keeps its rows in step with changes made
 * elsewhere. Setup stores the list and the choice, Open makes the panel visible, and each refresh
 * ends in SortNFilterCB, which starts the ShowList routine. Whether selectCB is set decides if a
 * tap chooses a piece or opens its detail. Detail screens report back through callbacks that
 * replace single pieces or reread the whole list.
 */
#include "game/equipment/list/UIAssetPanel.h"

#include "game/cards/ScreenOfKey.h"
#include "game/equipment/list/HoldingNumber.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Enable;
using OptionalWidgets::Show;

UIAssetPanel* UIAssetPanel::OpenEquipSelector() {
    return ScreenOfKey<UIAssetPanel>("2_lobby_asset_equipSelect");
}

void UIAssetPanel::Setup(Assets list, const std::string& type, bool active) {
    assetList = std::move(list);
    displayType = type;
    // Lets the first ShowList keep a choice made in advance instead of treating the new list as a
    // changed filter.
    isFirstTime = true;
    Show(removeAllButton, false);
    Show(okButton, false);
    if (active) Open();
}

void UIAssetPanel::Setup(Assets list, const std::string& type, int selectMax, Assets alreadySelect,
                         Chosen chosen, bool active) {
    // Passes false so that nothing is drawn before the fields below are in place.
    Setup(std::move(list), type, false);
    selectMaxCount = selectMax;
    selectContents = std::move(alreadySelect);
    selectCB = std::move(chosen);
    // Reset on each Setup, so lock mode has to be switched on afterwards.
    isLockMode = false;

    // The buttons for all appear when the limit covers the whole list, as with 8 allowed of 8
    // pieces. A single allowed piece gets the button for removing one instead.
    const bool takesAll = selectMax > 1 && selectMax == std::ssize(assetList);
    Show(removeAllButton, takesAll);
    Show(selectAllButton, takesAll);
    Show(okButton, selectMax > 1);
    Show(removeOneButton, selectMax == 1);
    Enable(removeOneButton, !selectContents.empty() && !assetList.empty());
    if (active) Open();
}

void UIAssetPanel::Open() {
    if (!scrollView) return;
    // A hidden panel is only activated here, since enabled() does the refresh; a visible one has
    // to be refreshed directly.
    object()->isActiveInScene() ? RefreshUI() : object()->setActive(true);
}

void UIAssetPanel::Close() {
    assetList.clear();
    selectingCardID.clear();
    object()->setActive(false);
}

void UIAssetPanel::enabled() {
    UIViewFlow::enabled();
    RefreshUI();
}

void UIAssetPanel::RefreshUI() {
    if (titleLabel) titleLabel->setText(Caption::Get("2_lobby_asset_" + displayType + "_uititle"));
    if (hintLabel) hintLabel->setText(Caption::Get("2_lobby_asset_" + displayType + "_uiHint"));
    if (sfoHint) sfoHint->Initialize(displayType, {this, &UIAssetPanel::SortNFilterCB});
    SortNFilterCB();
}

void UIAssetPanel::SortNFilterCB() {
    // ShowList uses scrollView without checking it, so this test has to come first.
    if (scrollView && object()->isActiveInScene()) listing.Start(*this, ShowList());
}

engine::Routine<> UIAssetPanel::ShowList() {
    Assets shown = Filtered();
    // A changed filter result drops the choice, so no piece stays chosen out of sight; in lock
    // mode it returns to the locked pieces. The ids are compared in any order, so a new sorting
    // alone keeps the choice. The exchange comes first in the condition so that the flag is
    // cleared on every pass.
    if (!std::exchange(isFirstTime, false) && !AssetChoice::HaveSameIDs(shown, forSelectAllList))
        selectContents = isLockMode ? AssetChoice::Those(assetList, AssetChoice::IsLocked) : Assets();
    forSelectAllList = shown;
    Sort(shown);

    const bool isApart = displayType.find("isntEquipment") != std::string::npos;
    // Counted now because `shown` is moved into the grid below.
    const int count = static_cast<int>(shown.size());
    if (holdingNumber)
        holdingNumber->Setup(isApart ? HoldingNumber::Type::isntEquipment : HoldingNumber::Type::equipment,
                             count);
    scrollView->SetEmptyHint(count,
                             Caption::Get(displayType.empty() ? "2_lobby_asset_empty"
                                                              : "2_lobby_asset_" + displayType + "_empty"));
    Enable(sellButton, count > 0);
    Enable(lockButton, count > 0);
    UpdateAllButtonState();
    if (count == 0) {
        Show(nonSelectedSubHint, true);
        Show(subInfo, false);
    }

    co_await CardGrid::Fill<UIEquipmentInfo>(
        scrollView, std::move(shown),
        [this](int index, const auto& asset, UIEquipmentInfo* row) { SetupRow(index, asset, *row); });
    // Has to wait for the fill above, as it looks for its piece among the rows.
    if (subInfo) TapFirstRow();
}

UIAssetPanel::Assets UIAssetPanel::Filtered() const {
    if (!sfoHint) return assetList;
    // Pieces without master data are dropped here, before Sort dereferences that data for each
    // piece.
    return AssetChoice::Those(assetList, [&](const Asset& piece) {
        const Row<EquipmentInformation> info = EquipmentData::GetDataInfo(piece.id);
        return info && info->CanDisplay(sfoHint->filterList, &piece, sfoHint->isIntersection);
    });
}

void UIAssetPanel::Sort(Assets& pieces) const {
    CardGrid::Sort(
        pieces, sfoHint, [](const std::shared_ptr<Asset>& piece, const std::string& sortType, int place) {
            double value = 0;
            return EquipmentData::GetDataInfo(piece->id)->GetSortUID(sortType, place, piece.get(), value);
        });
}

// An owned piece is shown as the client state has it now.
void UIAssetPanel::SetupRow(int index, const std::shared_ptr<Asset>& asset, UIEquipmentInfo& row) {
    const auto* owned = row.isLibrary ? nullptr : ClientData::instance().myAssets.get(asset->assetID);
    // With selectCB set a tap goes to the choice, otherwise to OpenAssetDetail, which a derived
    // panel can override.
    row.Setup(index, owned ? *owned : asset,
              {this, selectCB ? &UIAssetPanel::ClickAssetCB : &UIAssetPanel::OpenAssetDetail});
    // Library rows stop here and get neither a long press nor a selection mark.
    if (row.isLibrary) return row.SetOwnLibrary(false);
    row.longPressCB = selectCB ? nullptr : UITemplateCard::Callback(this, &UIAssetPanel::PressAssetCB);
    row.SetSelector(IsMarked(asset->assetID));
}

bool UIAssetPanel::IsMarked(const std::string& assetID) const {
    // The mark means "chosen" when there is a selectCB. Otherwise it shows whose detail is open in
    // subInfo, and without subInfo no row is marked.
    return selectCB ? AssetChoice::Holds(selectContents, assetID) : subInfo && assetID == selectingCardID;
}

void UIAssetPanel::MarkRows() {
    for (UIEquipmentInfo* row : CardGrid::CellsOf<UIEquipmentInfo>(scrollView))
        row->SetSelector(row->thisAsset && !row->isLibrary && IsMarked(row->thisAsset->assetID));
}

// The detail stays with its piece for as long as that is among the rows.
void UIAssetPanel::TapFirstRow() {
    UIEquipmentInfo* chosen = nullptr;
    for (UIEquipmentInfo* row : CardGrid::CellsOf<UIEquipmentInfo>(scrollView)) {
        // The piece tapped last wins wherever its row stands; the row with index 0 is the
        // fallback, for example after that piece was sold or filtered out.
        if (row->thisAsset && row->thisAsset->assetID == selectingCardID) return row->ClickThis();
        if (row->index == 0) chosen = row;
    }
    if (chosen) chosen->ClickThis();
}

UIEquipmentInfo::Callbacks UIAssetPanel::DetailCallbacks() {
    const UIEquipmentInfo::Changed one(this, &UIAssetPanel::RefreshAssetCB);
    const auto limitBroken = [this](bool isEatenSelf, std::shared_ptr<Asset> equip, int slot) {
        // A piece that was itself eaten must leave the list, which takes a full reread; otherwise
        // replacing the one piece is enough.
        isEatenSelf ? RefreshAssetsCB() : RefreshAssetCB(std::move(equip), slot);
    };
    return {one, one, {this, limitBroken}, one, {this, &UIAssetPanel::RefreshAssetsCB}};
}

void UIAssetPanel::OpenAssetDetail(UITemplateCard* ui, std::shared_ptr<Asset> asset) {
    engine::Object* screen =
        asset ? EquipmentData::GetEquipDetailUI(asset->id, ui ? ui->info_equip.get() : nullptr) : nullptr;
    if (auto* detail = screen ? screen->get<UIEquipmentInfo>() : nullptr)
        detail->InitialForDetail(0, std::move(asset), DetailCallbacks(), -1);
}

// Always the screen of its own, which tells this list of what is done there.
void UIAssetPanel::PressAssetCB(UITemplateCard* ui, std::shared_ptr<Asset> asset) {
    // The qualified name bypasses virtual dispatch, so an override that shows the detail elsewhere
    // isn't used for a long press.
    UIAssetPanel::OpenAssetDetail(ui, std::move(asset));
}

// Swaps the piece in the list and in its visible row by id, without filtering or sorting again, so
// rows keep their places.
void UIAssetPanel::RefreshAssetCB(std::shared_ptr<Asset> equip, int) {
    if (!equip) return;
    for (std::shared_ptr<Asset>& listed : assetList)
        if (listed->assetID == equip->assetID) listed = equip;
    for (UIEquipmentInfo* row : CardGrid::CellsOf<UIEquipmentInfo>(scrollView))
        if (row->thisAsset && row->thisAsset->assetID == equip->assetID) SetupRow(row->index, equip, *row);
}

// Replaces each piece with the client's current object and drops those no longer owned. If a
// visible piece disappears, ShowList sees a different set of ids and resets the choice.
void UIAssetPanel::RefreshAssetsCB() {
    Assets current;
    for (const std::shared_ptr<Asset>& listed : assetList)
        if (const auto* owned = ClientData::instance().myAssets.get(listed->assetID))
            current.push_back(*owned);
    assetList = std::move(current);
    SortNFilterCB();
}
