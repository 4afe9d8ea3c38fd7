/*
 * Shows a card from the library as a fully grown preview, beside the player's own copy if there is
 * one. InitialData must run before the screen is enabled, since HandleOnEnable and PresetCard
 * depend on the id and on isEnemy. Stepping to a neighbour changes the id and refreshes the same
 * screen. The preview supplies the stats, whereas the character's story and the episode rows go by
 * ownCard. Tapped episodes are played directly, and those of a battle go through TellBattle.
 */
#include "game/profile/library/CharaProfileLibrary.h"

#include "game/cards/library/UICardLibraryAbilityObject.h"
#include "game/cards/stories/UIStoryCard.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharEventData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/Card.h"
#include "game/profile/character/CharacterStory.h"
#include "game/profile/rules/CardPreview.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/DisplayTypeData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/LookUp.h"

namespace {

constexpr float BLACKOUT_SECONDS = 0.5f;

// Units and memories have different screens.
std::vector<int> OfSameKind(int cardID, std::vector<int> ids) {
    // An id without a row counts as kind -1, so it is dropped from the list of a known card. The
    // kind of cardID is worked out once, before anything is erased.
    const auto kindOf = [](int id) {
        const Row<CardInformation> row = CardData::GetDataInfo(id);
        return row ? row->cardType : -1;
    };
    std::erase_if(ids, [&, kind = kindOf(cardID)](int id) { return kindOf(id) != kind; });
    return ids;
}

// A battle is listed only if its quest exists and has a story before or after it; other episodes
// are listed without a check.
bool HasSomethingToTell(const CharaProfile::Episode& episode) {
    if (episode->type != CHAR_EVENT_TYPE::BATTLE) return true;
    const BattleMapData::Quest quest = BattleMapData::GetDataInfo(episode->cardID, episode->id);
    return quest && (!quest->story.empty() || !quest->endStory.empty());
}

// The stories before and after a battle, with darkness in its place.
void TellBattle(LobbyMode* lobby, const BattleMapData::Quest& quest) {
    // Plays one of the two stories and then goes on with `then`; a story without a name is skipped
    // at once. The quest is captured by value because this runs after TellBattle has returned.
    const auto tell = [lobby, quest](bool isEnd, const LobbyMode::Action& then) {
        const std::string& name = isEnd ? quest->endStory : quest->story;
        if (name.empty()) return then();
        lobby->stories.TriggerEvent(name, quest->GetOutline(isEnd), then, false, -1, -1,
                                    isEnd ? quest->storyTag_end : quest->storyTag);
    };
    const LobbyMode::Action brighten(lobby, [lobby] {
        lobby->blocker.CustomBlockerStart(false, {}, true, BlackBlocker::FADE_SECONDS, false);
    });
    // The steps are put together from the last to the first, as each needs the one that follows
    // it. They run as fade to black, story before, story after, brighten. Since an empty story
    // still calls the next step, the darkness is lifted even if one of them is missing.
    const LobbyMode::Action after(lobby, [=] { tell(true, brighten); });
    lobby->blocker.FadeToBlack(BLACKOUT_SECONDS, {lobby, [=] { tell(false, after); }});
}

}  // namespace

CharaProfileLibrary* CharaProfileLibrary::GetCharaProfileLibraryUI() {
    // Null if the screen found under this name is not a CharaProfileLibrary.
    return dynamic_cast<CharaProfileLibrary*>(GetProfileUI("2_lobby_cardLibraryProfile"));
}

CharaProfileLibrary* CharaProfileLibrary::GetMemoryCardProfileLibraryUI() {
    return dynamic_cast<CharaProfileLibrary*>(GetProfileUI("2_lobby_memoryCardLibraryProfile"));
}

void CharaProfileLibrary::InitialData(int cardID, std::vector<int> ids, bool isMonster, bool isFromList) {
    id = cardID;
    // Filtered once here, so that Next and Prev stay among cards that fit this screen.
    idList = OfSameKind(cardID, std::move(ids));
    isEnemy = isMonster;
    isOpenFromLiraryList = isFromList;
}

void CharaProfileLibrary::HandleOnEnable() {
    uiHooks.PlaySound("ui_click");
    OptionalWidgets::Show(taskBtn, isEnemy);
    OptionalWidgets::ShowAll(companionsOnly, !isEnemy);
    portrait.isShort = !isEnemy;  // the face of a monster is not where the close-up looks
    RefreshUI();
}

void CharaProfileLibrary::Close() {
    isOpenFromLiraryList = false;
    CharaProfile::Close();
}

void CharaProfileLibrary::StepInLibrary(int direction) {
    // With an empty list there is no neighbour to go to, and while isShowing() holds the step is
    // dropped, not queued.
    if (isShowing() || idList.empty()) return;
    id = Neighbour(idList, id, direction);
    // Must come before the refresh, so that a bond gain noted for the card being left isn't
    // carried over to the next.
    bond.ForgetBondGain();
    RefreshUI();
}

void CharaProfileLibrary::PresetCard() {
    const Row<CardInformation> row = CardData::GetDataInfo(id);
    if (!row) return;
    // The preview is built anew for each id. A monster gets no own card, even if its id could be
    // looked up.
    card = CardPreview::FullyGrown(*row);
    ownCard = isEnemy ? nullptr : OwnedCardOfKind(id);
}

void CharaProfileLibrary::SetCardLibraryAbilityObject() {
    drawer.uiCardLibraryAbilityObject->ShowMax(card);
}

void CharaProfileLibrary::UpdateGossipBtn() {
    OptionalWidgets::Show(gossipBtn, !isEnemy && isOpenFromLiraryList);
}

// The story tells only what the player has earned.
void CharaProfileLibrary::UpdateBaseInfo(const CharBaseInformation* charInfo) {
    // For a card the player doesn't own, the story is judged by a copy without limit breaks and
    // with the stars of its master data row. The preview itself is fully grown and would count as
    // having earned everything.
    Card ungrown = *card;
    ungrown.limit = 0;
    ungrown.rare = cardInfo->rare;
    person.ShowStory(*cardInfo, charInfo, ownCard ? *ownCard : ungrown);
}

engine::Routine<> CharaProfileLibrary::UpdateStoryList() {
    Rows<CharEventInformation> told = LookUp::all(CharEventData::GetDataInfos(card->id), HasSomethingToTell);
    // Must be asked before `told` is moved into the list below. Only a memory card loses its story
    // block when there is nothing to tell.
    if (displayType == DisplayTypeData::MEMORY_CARD) OptionalWidgets::Show(storyGO, !told.empty());
    return episodes.ListEpisodes(std::move(told), [this](UIStoryCard& row, const Episode& episode) {
        // Without an own card the preview takes its place, and the last argument tells the row so.
        return row.Setup(episode, ownCard ? ownCard : card, &CharaProfileLibrary::ClickStoryCB, {}, !ownCard);
    });
}

void CharaProfileLibrary::ClickStoryCB(Episode story) {
    if (story->type != CHAR_EVENT_TYPE::BATTLE)
        return PlayCharacterStory({story->eventName, story->isAdult, story->GetOutline()});
    const BattleMapData::Quest quest = BattleMapData::GetDataInfo(story->cardID, story->id);
    // A battle episode without its quest, or a tap outside the lobby, does nothing.
    if (quest && LobbyMode::instance()) TellBattle(LobbyMode::instance(), quest);
}
