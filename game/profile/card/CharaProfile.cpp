// Opening, stepping and closing.
#include "game/profile/card/CharaProfile.h"

#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/cards/library/UICardLibraryPanel.h"
#include "game/cards/tiles/ProfileState.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/tutorial/TutorialButtonEvent.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/NextData.h"
#include "game/quests/selector/QuestSelector.h"
#include "game/shell/sound/CVManager.h"
#include "game/ui/UIHooks.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

// The tutorial is told before the lobby is looked up, so it hears of the request even if no screen
// opens. Without a lobby the result is null, which callers must expect.
CharaProfile* CharaProfile::GetProfileUI(const std::string& key) {
    TutorialSystem::Send(TutorialButtonEvent::UI_CHARA_PROFILE);
    LobbyMode* lobby = LobbyMode::instance();
    return lobby ? lobby->OpenUIByConfig<CharaProfile>(key) : nullptr;
}

CharaProfile* CharaProfile::GetCharaProfileUI() {
    return GetProfileUI("2_lobby_charaProfile");
}

CharaProfile* CharaProfile::GetMemoryCardProfileUI() {
    return GetProfileUI("2_lobby_memoryCardProfile");
}

// Stores what to show but does not show it; Open or RefreshUI must follow. The flag in
// ProfileState is shared with the parts, which read it to choose what to display, and it holds
// until Close resets it.
void CharaProfile::InitialData(std::string assetID, AssetIDs cIDList, bool isOtherPlayerData) {
    AssetID = std::move(assetID);
    assetidList = std::move(cIDList);
    ProfileState::isOtherPlayerData = isOtherPlayerData;
    bond.ForgetBondGain();
}

// The hub goes first: a profile without its card closes at once, and brings it back.
void CharaProfile::Open() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SwitchLobbyUI(false);
    object()->setActive(false);  // it may lie below the screen that asks for it
    object()->setActive(true);
}

void CharaProfile::enabled() {
    UIViewFlow::enabled();
    HandleOnEnable();
}

void CharaProfile::HandleOnEnable() {
    if (playSFXOnEnable) uiHooks.PlaySound("ui_click");
    // Set before the refresh, so that the portrait begins from near on each opening.
    portrait.isShort = true;
    RefreshUI();
}

void CharaProfile::Close() {
    // The running show is stopped first, so that it does not go on filling a profile that is being
    // closed.
    showing.stop();
    forceShowAbility = true;
    isPreparingBattle = isSendingUseItem = ProfileState::isOtherPlayerData = false;
    growth.CloseDialogs();
    CloseStory();
    viewing.HideOffer();
    stats.CloseInfo();
    CVManager::GetManager().Stop();
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SwitchLobbyUI(true);
    PopUI(this);
    object()->setActive(false);
    // Comes last, when the flags are reset and the profile is hidden, so that the opener may open
    // another screen or this one again.
    closeCB();
}

// Looks the card up anew each time, since the player's data may have changed after an action. The
// earlier show is stopped before card and cardInfo are replaced, because its parts read them.
void CharaProfile::RefreshUI() {
    if (!isActive()) return;
    showing.stop();
    PresetCard();
    cardInfo = card ? CardData::GetDataInfo(card->id) : nullptr;
    // Covers both a card that is no longer in the list and a card without a row in the master
    // data.
    if (!cardInfo) return Close();
    showing = CoRoutineHub::GetInstance()->start(Show());
}

void CharaProfile::PresetCard() {
    const ClientData& data = ClientData::instance();
    card = LookUp::first(ProfileState::isOtherPlayerData ? data.targetTempPlayerCards : data.myCards,
                         &Card::assetID, AssetID);
}

std::shared_ptr<Card> CharaProfile::OwnedCardOfKind(int cardID) {
    return LookUp::first(ClientData::instance().myCards, &Card::id, cardID);
}

// -- Other cards --

void CharaProfile::Step(int direction) {
    // Ignored while a show is still running. The test for an empty list is needed because
    // Neighbour reads its first or last entry. In a list of three, a step of -1 from index 0 gives
    // (0 + 3 - 1) % 3 = 2, the last one.
    if (!isShowing() && !assetidList.empty()) ChangeAssetUI(Neighbour(assetidList, AssetID, direction));
}

void CharaProfile::ChangeAssetUI(const std::string& assetID) {
    // InitialData takes the list by value, so handing it the profile's own list is a copy and not
    // a move onto itself.
    InitialData(assetID, assetidList, ProfileState::isOtherPlayerData);
    RefreshUI();
    // The refresh may have closed the profile for want of a card, so cardInfo is tested again
    // before the library follows.
    if (!cardInfo || !libraryPanelCache || !libraryPanelCache->isActive()) return;
    libraryPanelCache->SpecifyCharacterID(cardInfo->originIDBind);
    libraryPanelCache->UpdateUI();
}

// The arrows lead through all characters whom the player has met.
void CharaProfile::SpecifyCharacterID(int baseCharID) {
    const std::string lockKey = ConfigStringData::GetConfig("z_next_get_base_character_key");
    AssetIDs met;
    std::string wanted, hint;
    for (const int id : CharBaseData::BaseCharIDList()) {
        const std::shared_ptr<Card> origin = OwnedCardOfKind(id);
        // A character counts as met if the player owns its card and the key made from its id is
        // unlocked. One that fails either test is left out of the list and cannot become the
        // wanted card.
        if (!origin || !NextData::IsUnlock(hint, engine::compose(lockKey, id))) continue;
        met.push_back(origin->assetID);
        if (id == baseCharID) wanted = origin->assetID;
    }
    InitialData(wanted, std::move(met), false);
    if (isActive()) return RefreshUI();
    // Dropped so that closing this view does not run the handler of an earlier opener.
    closeCB = nullptr;
    Open();
}

// With an empty list the arrows have nowhere to lead, and Step does nothing.
void CharaProfile::ShowOwnCard(const std::string& assetID) {
    InitialData(assetID, {}, false);
    isActive() ? RefreshUI() : ReOpen();
}

// -- Battles in between --

void CharaProfile::EnterBattleEpisode(const Episode& episode) {
    // Both records are taken before Close, whose handler may give the profile another card.
    record_assetID = AssetID;
    BattleDataCache::cardList = record_assetidList = assetidList;
    Close();
    const Action comeBack(this, &CharaProfile::ReOpenProfileByRecord);
    const Action enter(this, [this, episode, comeBack] {
        if (LobbyMode* lobby = LobbyMode::instance())
            lobby->questEntry.EnterBattleInit(episode->cardID, episode->id, episodeQuestType, {}, comeBack);
    });
    // The same handler is passed for several outcomes here and again to the battle, so those ways
    // lead back to this profile.
    QuestSelector::ForceIntoQuest(episode->cardID, episode->id, comeBack, comeBack, enter, comeBack,
                                  episodeQuestType);
}

void CharaProfile::ReOpenProfileByRecord() {
    // Several paths share this handler; if the profile is already open, a further call changes
    // nothing.
    if (object()->isActive()) return;
    BattleDataCache::cardList.clear();
    InitialData(record_assetID, record_assetidList, false);
    ReOpen();
    // Returns to the page of bond and episodes, from which the battle was entered.
    WatchStory();
}
