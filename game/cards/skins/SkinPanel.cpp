/*
 * Lets the player try on the looks of one card, buy a missing one and put on the choice. Setup
 * builds skinList, fills the scroll view from it and selects a look; a tap on a row comes back to
 * SettingSelectedSkin, which redraws rows, texts and offer from skinList and previewed. That
 * method and UpdateSkinInfo index the list unchecked, so Setup has to run first. Close goes
 * through ChangeSkin, which sends the choice to the server if the player may wear it.
 */
#include "game/cards/skins/SkinPanel.h"

#include "engine/base/Text.h"
#include "game/cards/CardHooks.h"
#include "game/cards/ScreenOfKey.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/TimedActions.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr float NOT_OWNED_HINT_DELAY = 0.5f;

std::shared_ptr<Card> WearerOf(int cardID) {
    return LookUp::first(ClientData::instance().myCards, &Card::id, cardID);
}

}  // namespace

SkinPanel* SkinPanel::GetSkinPanelUI(bool active) {
    return ScreenOfKey<SkinPanel>("2_lobby_skinPanel", active);
}

void SkinPanel::enabled() {
    if (!object()->get<UIViewFlow>()) UIViewFlow::PutUIToTheTop(object());
}

void SkinPanel::Setup(int cardID, int previewSkinItemID, Action onUpdate, Action onUnlock) {
    originalCardID = cardID;
    updateCB = std::move(onUpdate);
    unlockCB = std::move(onUnlock);
    if (auto* view = object()->get<UIViewFlow>())
        view->isRootUI = !UIViewFlow::isAnyOpen();  // opened over the hub, it hands the hub back
    object()->setActive(true);

    const std::shared_ptr<Card> card = WearerOf(cardID);
    OptionalWidgets::Show(NotOwnHint, !card);
    // With no item asked for, the panel opens at the look the card wears. For a card that is not
    // owned, a 0 stays 0 and matches the card's own look, whose ItemID is 0.
    if (previewSkinItemID < 1 && card) previewSkinItemID = card->GetAttribute(AttributeKey::Card::skin);
    skinList = SkinObjData::LooksOf(cardID);
    const auto first = std::ranges::find(skinList, previewSkinItemID, &SkinObjData::ItemID);
    build.Start(*this, CardGrid::Fill<UISkinInfo>(
                           scrollView, skinList,
                           [this](int place, const auto&, UISkinInfo* row) { SetupRow(place, row); }));
    // With the item IDs 0, 501 and 502 in the list, 502 selects place 2. An ID that is not listed
    // falls back to place 0, which LooksOf always fills.
    SettingSelectedSkin(first == skinList.end() ? 0 : first - skinList.begin());
    hasInitial = true;
}

void SkinPanel::SetupRow(int place, UISkinInfo* row) {
    if (place < std::ssize(skinList))
        row->Setup(skinList[place], {this, [this, place] { SettingSelectedSkin(place); }});
}

void SkinPanel::SettingSelectedSkin(size_t place) {
    previewed = place;
    for (size_t i = 0; i < skinList.size(); ++i) skinList[i].isPreview = i == place;
    UpdateTargetUISkinInfo();
    UpdateSkinInfo();
    if (!myUnitSprite) return;
    myUnitSprite->Setup_small(skinList[place].cardData);
    CoRoutineHub::GetInstance()->start(myUnitSprite->Setup_big(skinList[place].cardData, nullptr, true));
}

// Rows hold copies of their looks, so a change to isOwn or isPreview in skinList needs this call
// to become visible.
void SkinPanel::UpdateTargetUISkinInfo() {
    for (UISkinInfo* row : CardGrid::CellsOf<UISkinInfo>(scrollView)) SetupRow(row->index(), row);
}

void SkinPanel::UpdateSkinInfo() {
    const auto& [item, row, isOwn, isPreview] = skinList[previewed];
    std::string text = item ? item->GetInfo() : "";
    if (!item && row)
        text = engine::compose(Caption::Get("2_lobby_skin_original_Info"), row->GetTitle(), row->GetName());
    OptionalWidgets::Write(currentSkinName, skinList[previewed].Name());
    OptionalWidgets::Write(currentSkinInfo, text);

    // Hidden first, so that an offer for the look shown before does not stay up when this one is
    // owned or is the card's own.
    OptionalWidgets::Show(cashierCard, false);
    auto* offer = cashierCard ? cashierCard->get<ProductOffer>() : nullptr;
    if (offer && item && !isOwn) offer->Offer(item->param3, {this, &SkinPanel::UnlockSkinCB});
}

void SkinPanel::UnlockSkinCB() {
    if (skinList.empty()) return;
    SkinObjData& look = skinList[previewed];
    // The look turns owned only once its item is among the player's items. A repeated call for the
    // same look ends here, so unlockCB does not run for it again.
    if (look.isOwn || !look.skinItemData || ClientData::instance().GetItemAmount(look.ItemID()) < 1) return;
    look.isOwn = true;
    UpdateTargetUISkinInfo();
    UpdateSkinInfo();
    unlockCB();
}

void SkinPanel::Close() {
    ChangeSkin();
    if (auto* view = object()->get<UIViewFlow>()) return view->Close();
    object()->setActive(false);
}

void SkinPanel::ChangeSkin() {
    const std::shared_ptr<Card> card = WearerOf(originalCardID);
    if (!card || skinList.empty()) return;
    const int itemID = skinList[previewed].ItemID();
    // The card's own look needs no item. For the others the items held at this moment decide, not
    // the isOwn flag in the list.
    if (itemID == 0 || ClientData::instance().GetItemAmount(itemID) > 0) return Send(card->assetID, itemID);
    CoRoutineHub::GetInstance()->start(MiscUtilities::DelayedLambda0Arg(
        NOT_OWNED_HINT_DELAY, [] { UIPopUpNoReply::Quick(Caption::Get("2_lobby_skin_isNotOwn_hint")); }));
}

void SkinPanel::Send(const std::string& assetID, int skinItemID) {
    // The retry captures assetID by value, since the reference may be gone by the time the player
    // answers the dialog.
    const FailureDialog failure{.ok = {this, [=, this] { Send(assetID, skinItemID); }},
                                .okActs = FailureDialog::When::Lost};
    const auto changed = [this](const ServerAPI::UserDataReply&) {
        updateCB();
        if (LobbyMode* lobby = LobbyMode::instance()) lobby->display.RefreshLobbyCard(-1);
    };
    ServerAPI::DoAction("card", "changeSkin", assetID, std::nullopt, Params{{"id", skinItemID}},
                        Request(this, failure).Merge(changed));
}
