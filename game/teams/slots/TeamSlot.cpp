/*
 * Shows one card of a team in its slot and passes touches on to the screen. The screen writes the
 * index, asset ID and team first, then enables the component, which looks the card up and shows
 * either it or the empty look. While enabled, it checks at intervals whether the card data has
 * changed. A long press opens the profile and leaves a routine waiting for its end.
 */
#include "game/teams/slots/TeamSlot.h"

#include "engine/scene/Clock.h"
#include "game/cards/tiles/UICard.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/teams/TeamHooks.h"
#include "game/teams/UITeamForNormal.h"
#include "game/teams/rules/OwnedCards.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr float FRESHNESS_SECONDS = 1;

// Closing the profile brings the hub back, which has to stay away behind a formation.
void KeepHubAway() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SwitchLobbyUI(false);
    CharacterCardCG::CloseActive();
}

}  // namespace

// -- Showing --

void TeamSlot::enabled() {
    // An index of -1 or past the end of the list is treated as an empty slot, whatever assetID
    // still holds.
    const bool isInList = teamIdx != -1 && teamIdx < std::ssize(assetIDList());
    UpdateMyCard(isInList ? assetID : "");
    info = myCard ? CardData::GetDataInfo(myCard->id) : nullptr;
    if (!info) return DisableMember();

    // Without the flag every filled slot refreshes the screen's members. disabled() clears the
    // flag, so it has to be set after switching off and before switching on.
    if (!delayUpdateBP) teamUI->RefreshUI_loopMembers();
    ShowCard();
}

void TeamSlot::disabled() {
    myCard = nullptr;
    info = nullptr;
    delayUpdateBP = false;
}

TeamSlot::AssetIDs TeamSlot::assetIDList() const {
    if (!teamUI) return {};
    return HoldsMemoryCard() ? *teamUI->memoryCardList : *teamUI->memberList;
}

void TeamSlot::UpdateMyCard(const std::string& id) {
    myCard = OwnedCards::Find(id);
    // Noted even if no card was found; frame() asks for changes since this moment.
    myCard_lastUpdateTime = engine::time().now().ticks;
}

bool TeamSlot::HasBonus() const {
    const bool hasQuest = areaID != -1 || questID != -1;
    // Needs myCard, which enabled() has checked before it calls ShowCard.
    return hasQuest && ClientData::instance().IsBonusCard(myCard->id, areaID, questID);
}

void TeamSlot::ShowCard() {
    OptionalWidgets::Show(bonusIconHint, HasBonus());
    if (changeMemberBtn) changeMemberBtn->SetStateCustom(true);
    if (card) {
        card->Setup(0, myCard);
        card->setEnabled(true);
        card->object()->setActive(true);
    }
    if (card_profile) card_profile->ShowOwnCard(assetID);
}

void TeamSlot::DisableMember() {
    if (card) {
        card->ResetUI("");
        if (card->cardFace) card->cardFace->Clear(true);
        card->object()->setActive(false);
    }
    if (card_profile) card_profile->HideProfile();
    // An empty slot offers a change only to a player with at least two cards.
    if (changeMemberBtn) changeMemberBtn->SetStateCustom(ClientData::instance().myCards.size() > 1);
    OptionalWidgets::Show(bonusIconHint, false);
}

// The card may grow, or be sold, on a screen above.
void TeamSlot::frame() {
    // Starts at 0, so the first frame already checks, and later ones about once a second.
    pumpingTime -= engine::time().frameTime;
    if (pumpingTime > 0) return;
    pumpingTime = FRESHNESS_SECONDS;
    if (!myCard || !ClientData::instance().NeedUpdate("Card", myCard_lastUpdateTime)) return;

    // Looks the card up anew by its asset ID. The master row stays the one that enabled() found.
    UpdateMyCard(assetID);
    if (!myCard || !info) return DisableMember();
    if (card) card->Setup(0, myCard);
    if (teamUI) teamUI->RefreshUI_loopMembers();
    if (card_profile) card_profile->ShowOwnCard(assetID);
}

// -- Touches --

void TeamSlot::Exchange() {
    clickCB(myCard, teamIdx, assetIDList());
}

void TeamSlot::OnLongPress() {
    if (assetID.empty()) return;
    TeamHooks::Profile wanted{assetID, assetIDList(), HoldsMemoryCard()};
    // Drops the gaps from the profile's own copy of the list; the team keeps its slots.
    std::erase(wanted.assetList, "");
    wanted.isPreparingBattle = dynamic_cast<UITeamForNormal*>(teamUI.get()) != nullptr;
    if (wanted.isPreparingBattle) wanted.closeCB = KeepHubAway;

    engine::Object* profile = teamHooks.OpenProfile(wanted);
    if (!profile || !teamUI) return;
    // Set for members only, before the screen's state is touched any further.
    if (!HoldsMemoryCard()) teamUI->doNotResetMultiNumber = true;
    teamUI->SwtichSpine(false);
    CoRoutineHub::GetInstance()->start(ProfileWatchDog(profile));
}

engine::Routine<> TeamSlot::ProfileWatchDog(engine::Ref<engine::Object> profile) {
    // Ends when the profile is gone or merely inactive. The screen may have closed during the
    // wait, so teamUI is tested again afterwards.
    co_await engine::until([profile] { return !profile || !profile->isActiveInScene(); });
    if (teamUI) teamUI->SwtichSpine(true);
}
