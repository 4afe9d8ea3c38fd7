// The screens that a long press on a card widget opens.
#include "game/ui/cards/UITemplateCard.h"

#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/things/EquipmentData.h"
#include "game/ui/UIHooks.h"
#include "game/userdata/ClientData.h"

namespace {

// Still hidden, and on top of what is open.
engine::Object* OpenProfile(const std::string& kind) {
    return uiHooks.lobby.OpenUI(ConfigStringData::GetConfig("2_lobby_profile_uiBundle_" + kind),
                                ConfigStringData::GetConfig("2_lobby_profile_uiAsset_" + kind), false, false);
}

}  // namespace

// A callback replaces the detail screens altogether. Otherwise the first row that is set decides,
// and the character that a reward came from goes before the equipment or item it became.
void UITemplateCard::LongPressThis() {
    if (longPressCB) return longPressCB(this, thisAsset);
    if (info_card) return OpenCardDetail(*info_card);
    if (origin_card_info) return OpenCardDetail(*origin_card_info);
    if (info_equip) return OpenEquipmentDetail();
    if (info_item) OpenItemDetail();
}

void UITemplateCard::OpenCardDetail(const CardInformation& card) {
    // Taken before a screen opens, so that the reference is not needed afterwards.
    const int cardID = card.id;
    engine::Object* screen = OpenProfile(card.cardType != 0 ? "memoryCard" : "card");
    if (!screen) return;
    // UpdateSkin runs first, so whoever listens to updateSkinCB finds this widget already up to
    // date.
    const auto skinChanged = [this] {
        UpdateSkin();
        updateSkinCB();
    };
    uiHooks.details.ShowCard(*screen, cardID, {this, skinChanged});
}

void UITemplateCard::OpenEquipmentDetail() {
    // An owned piece goes first; a reward without an assetID has only the substitute made in
    // MakeDetailSubstitutes.
    const std::shared_ptr<Asset> equipment = thisAsset ? thisAsset : fake_asset;
    if (!equipment) return;
    if (engine::Object* screen = OpenProfile(info_equip->IsIsntEquipment() ? "isntequip" : "equip"))
        uiHooks.details.ShowEquipment(*screen, equipment);
}

void UITemplateCard::OpenItemDetail() {
    const Row<ItemInformation> item = info_item;  // closing the screens may reset this widget
    const engine::Handler<> refresh = refreshPanelCB;
    if (item->usage != ItemUsageType::Skin)
        return uiHooks.lobby.ExecuteCommand(LobbyServices::SPEED_ACCESS, item->id, -1, {});
    // Asked before CloseAllUI, so that without the panel the open screens stay. After the closing
    // only the copies taken above are used, not the members.
    if (!uiHooks.details.OpenSkinPanel()) return;
    uiHooks.lobby.CloseAllUI();
    uiHooks.details.SetupSkinPanel(item->param1, item->id, refresh);
}

void UITemplateCard::LongPressThis_ShowRankDetail() {
    if (!thisCard || !rankPlayerObject) return;
    ClientData& data = ClientData::instance();
    // Both lists are stored before the profile opens, as OpenRankedCard itself is handed nothing
    // but ids.
    data.targetTempPlayerCards = rankPlayerObject->GetCardsList();
    std::erase(data.targetTempPlayerCards, nullptr);  // empty places of the team
    data.targetTempAsset = rankPlayerObject->GetAssetsList();

    std::vector<std::string> assetIDs;
    // Each card is dereferenced here, so the empty places must be gone by now. Cards without an
    // assetID are left out of the ids.
    for (const auto& card : data.targetTempPlayerCards)
        if (!card->assetID.empty()) assetIDs.push_back(card->assetID);
    if (engine::Object* profile = uiHooks.details.OpenRankedCard(thisCard->assetID, assetIDs))
        CoRoutineHub::GetInstance()->start(ShowFiguresAfter(profile));
}

// Looks once a frame whether the profile is still there and active, and switches the row's battle
// figures on when it is not. A profile that no longer exists ends the wait as well.
engine::Routine<> UITemplateCard::ShowFiguresAfter(engine::Ref<engine::Object> profile) {
    while (profile && profile->isActiveInScene()) co_await engine::nextFrame();
    SwtichSpine(true);
}

void UITemplateCard::SwtichSpine(bool active) {
    if (!rankPlayerObject) return;
    for (const UITemplateCard* member : rankPlayerObject->GetRepresents())
        if (member && member->cardFace) member->cardFace->ShowBattleFigure(active);
}
