#include "game/profile/card/CharaProfile.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/widgets/Picture.h"
#include "game/assets/DownloadImgManager.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/cards/library/UICardLibraryAbilityObject.h"
#include "game/cards/library/UICardLibraryPanel.h"
#include "game/cards/skins/SkinPanel.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/cards/CharLinesData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/apidata/ChatType.h"
#include "game/profile/character/CharaGossip.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/social/tasks/UITaskPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIPopUpNoReply.h"

// The buttons around the portrait.

namespace {

struct Framing {
    glm::vec3 position, scale;
};
const Framing FACE_SHORT{{0, -330, 0}, glm::vec3(2.5f)}, FACE_LONG{{0, -30, 0}, glm::vec3(1.2f)};

void MoveOn(engine::TweenBetween<glm::vec3>* tween, const glm::vec3& from, const glm::vec3& to) {
    if (!tween) return;
    tween->from = from;
    tween->to = to;
    tween->restart();
}

void TellTask(const engine::Dictionary<int, std::string>& infos, int taskID) {
    if (const std::string* info = infos.get(taskID)) UIPopUpNoReply::Quick(*info);
}

}  // namespace

void CharaProfile::UpdateFavoriteUI() {
    if (favoriteBtn) favoriteBtn->SetStatus(std::ranges::count(CardData::GetFavoriteList(), card->id) > 0);
}

void CharaProfile::TriggerFavorite() {
    if (!card) return;
    std::vector<int> favorites = CardData::GetFavoriteList();
    if (std::erase(favorites, card->id) == 0) favorites.push_back(card->id);
    ClientConfig::Set<std::string>(ClientConfigKey::ForString::favoriteCardList,
                                   engine::writeJson(favorites));
    UpdateFavoriteUI();
}

// -- The drawer with what the card adds to the library --

void CharaProfile::ShowLibraryAbility() {
    OptionalWidgets::Show(libraryAbilityButton, cardInfo->HasLibraryAbility());
    if (!cardInfo->HasLibraryAbility()) return CloseLibraryAbility(true);
    if (uiCardLibraryAbilityObject) SetCardLibraryAbilityObject();
    PlaceDrawer();
}

void CharaProfile::PlaceDrawer() {
    if (!libraryAbilityObject) return;
    libraryAbilityObject->setLocalPosition(isOpenlibraryAbility ? libraryAbilityOpenPos
                                                                : libraryAbilityClosePos);
    libraryAbilityObject->setActive(isOpenlibraryAbility);
}

void CharaProfile::SetCardLibraryAbilityObject() {
    uiCardLibraryAbilityObject->ShowCurrent(card);
}

void CharaProfile::OpenLibraryAbility() {
    if (!isOpenlibraryAbility) SlideDrawer(true);
}

void CharaProfile::CloseLibraryAbility(bool force) {
    if (force || isOpenlibraryAbility) SlideDrawer(false);
}

void CharaProfile::SlideDrawer(bool isOpen) {
    if (!libraryAbilityObject) return;
    isOpenlibraryAbility = isOpen;
    if (isOpen) libraryAbilityObject->setActive(true);
    if (libraryAbilityTweenPosition) {
        const Action arrived(this, &CharaProfile::PlaceDrawer);
        libraryAbilityTweenPosition->onFinished -= arrived;
        libraryAbilityTweenPosition->onFinished += arrived;
    }
    MoveOn(libraryAbilityTweenPosition, libraryAbilityObject->localPosition(),
           isOpen ? libraryAbilityOpenPos : libraryAbilityClosePos);
}

// -- The portrait --

void CharaProfile::SwitchFacePosition() {
    isShort = !isShort;
    UpdateFacePosition();
}

void CharaProfile::UpdateFacePosition() {
    if (!faceParent) return;
    const Framing& framing = isShort ? FACE_SHORT : FACE_LONG;
    MoveOn(face_tweener_pos, faceParent->localPosition(), framing.position);
    MoveOn(face_tweener_scale, faceParent->localScale(), framing.scale);
}

void CharaProfile::SwitchSDRoot() {
    if (SDRoot) SDRoot->setActive(!SDRoot->isActiveInScene());
}

void CharaProfile::CV() {
    const int kind = ConfigIntData::GetConfig("2_lobby_playCVType");
    if (Face) Face->CV_TriggerSpeak(kind < 0 ? VoiceLineType::stage : static_cast<VoiceLineType>(kind));
}

void CharaProfile::SetupFullBodyTex() {
    if (!cardInfo) return;
    const bool moves = cardInfo->tachieSpineIsFull && fullBodySprite;
    if (!moves && !fullBodyTexture) return;
    OptionalWidgets::Show(fullBodySprite, moves);
    OptionalWidgets::Show(fullBodyTexture, !moves);
    if (moves) {
        CoRoutineHub::GetInstance()->start(fullBodySprite->Setup_big(cardInfo, nullptr, true));
        return;
    }
    fullBodyTexture->setTexture(nullptr);
    if (const std::string url = cardInfo->GetTachieFullBodyURL(); !url.empty())
        DownloadImgManager::GetInstance()->DownloadImg(url, fullBodyTexture);
    else
        cardInfo->GetTexture(fullBodyTexture);
}

// -- Other screens --

void CharaProfile::Comment() {
    if (card) UIChatPanel::OpenChat(ChatType::card, std::to_string(card->id));
}

void CharaProfile::PreviewEvent() {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby || !cardInfo || cardInfo->previewEvent_eventName.empty()) return;
    lobby->stories.TriggerEvent(cardInfo->previewEvent_eventName, "", {}, true,
                                cardInfo->previewEvent_startIndex, cardInfo->previewEvent_endIndex,
                                cardInfo->GetTag());
}

void CharaProfile::OpenSkinPanel() {
    if (!updateCB) updateCB = {this, &CharaProfile::RefreshUI};
    if (SkinPanel* panel = card ? SkinPanel::GetSkinPanelUI() : nullptr) panel->Setup(card->id, 0, updateCB);
}

void CharaProfile::OpenLibrary_Specific() {
    libraryPanelCache = cardInfo ? UICardLibraryPanel::GetLibrarySpecificUI() : nullptr;
    if (libraryPanelCache) libraryPanelCache->SpecifyCharacterID(cardInfo->originIDBind);
}

void CharaProfile::CloseLibrary_Specific() {
    if (!libraryPanelCache) return;
    libraryPanelCache->ClearFilterCardList();
    libraryPanelCache->Close();
}

void CharaProfile::UpdateGossipBtn() {
    OptionalWidgets::Show(gossipBtn, !isEnemy);
}

// A card of the library tells what the player's own has heard.
void CharaProfile::OpenGossipPanel() {
    LobbyMode* lobby = LobbyMode::instance();
    auto* panel = lobby && card ? lobby->OpenUIByConfig<CharaGossip>("2_lobby_gossipPanel") : nullptr;
    if (!panel) return;
    const std::shared_ptr<Card> owned = card->assetID.empty() ? OwnedCardOfKind(card->id) : nullptr;
    panel->Setup(true, owned ? owned : card);
}

// -- The card's tasks --

void CharaProfile::CheckLimitFullTask(int taskID) {
    TellTask(limitFullTaskInfo, taskID);
}

void CharaProfile::CheckCardKiznuaTask(int taskID) {
    TellTask(cardKizunaTaskInfo, taskID);
}

void CharaProfile::ClickCardTaskCB(int taskID) {
    ServerAPI::ReceiveTaskGift({taskID},
                               UITaskPanel::ReceiveTaskGiftCB(this, {}, {this, &CharaProfile::RefreshUI},
                                                              {this, &CharaProfile::Close}));
}
