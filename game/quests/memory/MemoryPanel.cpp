/*
 * Lets the player replay past stories and battles from a list of areas and a list of quests.
 * Opening the screen runs ProcessSelectorUI, which fills the areas and selects one; SelectArea
 * then loads that area's quests, and SelectQuest sends a touched quest to the story routine or to
 * battle preparation. With auto play on, stories run as a chain through quest_list, and quests
 * with a battle are told as stories too. The routines wait for popups and stories through Signal.
 */
#include "game/quests/memory/MemoryPanel.h"

#include <algorithm>
#include <climits>

#include "engine/base/Random.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/masterdata/language/Caption.h"
#include "game/quests/prepare/Preparing.h"
#include "game/quests/prepare/QuestPrepareUIForNormal.h"
#include "game/quests/rules/QuestChoice.h"
#include "game/quests/selector/QuestSelectorArea.h"
#include "game/quests/selector/QuestSelectorQuest.h"
#include "game/shell/sound/MusicManager.h"
#include "game/story/EventMode.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr float COVER_SECONDS = 0.5f;

// True for a quest that offers no fight here, either because it is pure story or because its
// battle is not open to the memories.
bool IsToldAsStory(const BattleMapInformation& quest) {
    return quest.isPureStory || !quest.canBattleInMemory;
}

// For a routine that waits for a callback.
struct Signal {
    // The flag is shared with both lambdas, so a callback that comes after the routine has ended
    // still writes to a living value. A signal given before Await is not lost either, as the flag
    // stays true.
    std::shared_ptr<bool> wasGiven = std::make_shared<bool>(false);

    engine::Handler<> Give() const {
        return [wasGiven = wasGiven] { *wasGiven = true; };
    }
    engine::Wait Await() const {
        return engine::until([wasGiven = wasGiven] { return *wasGiven; });
    }
};

// The server hears nothing of such a battle.
void GoIntoMemoryBattle(const BattleMapInformation& quest) {
    // The cache has to be filled before the scene change below. The seed is drawn locally, and the
    // supporter is the one already in the cache.
    BattleDataCache::Start({.areaID = quest.areaID,
                            .questID = quest.questID,
                            .type = quest.teamType(),
                            .teamID = ClientData::instance().GetTeamStatus(quest.teamType()),
                            .supporterUID = BattleDataCache::supporterUID,
                            .randomSeed = engine::generalRandom().range(0, INT_MAX),
                            .battleMode = BATTLE_MODE::MEMORY});
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->questEntry.EnterBattleGoBattleScene();
}

}  // namespace

// -- Life --

void MemoryPanel::created() {
    QuestSelector::created();
    // The areas are gathered once here, so enabling the screen again reuses the same memory_list.
    UpdateMainQuestList();
    SetupUI();
}

void MemoryPanel::enabled() {
    // Calls UIViewFlow by name, so an enabled of QuestSelector would not run; the list routine is
    // started below instead.
    UIViewFlow::enabled();
    LeaveHub(ProjectConfig::MUSIC_MEMORY);
    Run(ProcessSelectorUI());
}

void MemoryPanel::Close() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SwitchLobbyUI(true);
    CharacterCardCG::OpenActive();
    QuestSelector::Close();
    closeCB();
}

void MemoryPanel::SetupUI() {
    autoPlayStoryModeActive = ClientConfig::Get<bool>(ClientConfigKey::ForBool::eventmode_auto_memory);
    // Set silently because this only brings the toggle in line with the stored setting and is no
    // choice by the player.
    if (autoPlayStoryMode) autoPlayStoryMode->setSilently(autoPlayStoryModeActive);
    if (autoPlayStoryMode_btn) autoPlayStoryMode_btn->SetStatus(autoPlayStoryModeActive);
}

void MemoryPanel::SwitchSutoPlayStoryMode() {
    // A call that finds the toggle already equal to the mode in force writes nothing.
    if (!autoPlayStoryMode || autoPlayStoryMode->value() == autoPlayStoryModeActive) return;
    ClientConfig::Set(ClientConfigKey::ForBool::eventmode_auto_memory, autoPlayStoryMode->value());
    // The choice is stored under both keys, then SetupUI reads the memory key back so that the
    // field and both widgets agree with what was stored.
    ClientConfig::Set(ClientConfigKey::ForBool::eventmode_auto, autoPlayStoryMode->value());
    SetupUI();
}

// -- Lists --

void MemoryPanel::UpdateMainQuestList() {
    memory_list = QuestChoice::MemoryAreas();
    // Must be found before the sort: with main areas 5 and 2 in that order, mainArea becomes 5,
    // although 2 leads the sorted list.
    const auto main = std::ranges::find(memory_list, AreaCategory::MAIN, &BattleAreaInformation::category);
    if (main != memory_list.end()) mainArea = (*main)->id;
    std::ranges::stable_sort(memory_list, {}, &BattleAreaInformation::id);
}

engine::Routine<> MemoryPanel::ProcessSelectorUI() {
    const Hold overlay = UILoading::Open();
    // An area chosen earlier is kept; only a first visit without a choice falls back to mainArea.
    if (specifyArea == -1) specifyArea = mainArea;

    if (memory_list.empty()) {
        areaScrollView->Clear();
    } else {
        areaScrollView->CreateRecycle<QuestSelectorArea>(
            memory_list, [this](int, const Row<BattleAreaInformation>& area, QuestSelectorArea* row) {
                // The lambda reads specifyArea when a row is filled, so a row recycled later is
                // marked by the current choice.
                row->Initialize(area->id, {this, &MemoryPanel::SelectArea});
                row->SelectThis(area->id == specifyArea);
            });
        co_await engine::nextFrame();
        areaScrollView->RecycleGrid->ResetToBegin();
        // Hiding the screen also ends the wait, so the routine does not depend on a list that may
        // no longer finish loading.
        while (object()->isActiveInScene() && !areaScrollView->IsAsycLoadInitDone())
            co_await engine::nextFrame();
    }
    // Runs even with no areas, so that the quest list is cleared and shows its empty hint.
    SelectArea(specifyArea, false);
    co_await engine::nextFrame();
}

void MemoryPanel::SelectArea(int areaID, bool /*callbyAreaList*/) {
    specifyArea = areaID;
    MarkAreaRows(areaID);
    Run(SetupQuestList());
}

engine::Routine<> MemoryPanel::SetupQuestList() {
    const auto area = std::ranges::find(memory_list, specifyArea, &BattleAreaInformation::id);
    quest_list = area == memory_list.end() ? BattleMapData::Quests() : QuestChoice::MemoryQuests(**area);
    // Told the count before the early return, so the hint is set for empty and filled lists alike.
    questScrollView->SetEmptyHint(static_cast<int>(quest_list.size()));
    if (quest_list.empty()) co_return questScrollView->Clear();

    questScrollView->CreateRecycle<QuestSelectorQuest>(
        quest_list, [this](int, const BattleMapData::Quest& quest, QuestSelectorQuest* row) {
            row->Initialize(quest, {this, &MemoryPanel::SelectQuest});
        });
    co_await engine::nextFrame();
    questScrollView->RecycleGrid->ResetToBegin();
}

void MemoryPanel::SelectQuest(int areaID, int questID) {
    // Both IDs must match a quest in the list on show; a pair that is not there starts nothing.
    const auto found = std::ranges::find_if(
        quest_list, [&](const auto& quest) { return quest->areaID == areaID && quest->questID == questID; });
    const BattleMapData::Quest quest = found == quest_list.end() ? nullptr : *found;
    if (quest && (IsToldAsStory(*quest) || autoPlayStoryModeActive)) return Run(PrepareEnterStory(quest));
    if (quest) PrepareEnterBattle(quest);
    isStartingAutoPlayStory = false;
}

// -- Stories --

engine::Routine<> MemoryPanel::PrepareEnterStory(BattleMapData::Quest map) {
    const engine::Ref<LobbyMode> lobby = LobbyMode::instance();
    // The player is asked once per chain. Until the popup calls back, the routine waits here and
    // no story starts.
    if (autoPlayStoryModeActive && !isStartingAutoPlayStory) {
        const Signal confirmed;
        UIPopUp_::Open(Caption::Get("2_lobby_system_Memory_autoPlayStory_hintTitle"),
                       Caption::Get("2_lobby_system_Memory_autoPlayStory_hintMsg"), confirmed.Give());
        co_await confirmed.Await();
    }
    // Tested after the wait, just before the lobby is used.
    if (!lobby) co_return;
    isStartingAutoPlayStory = autoPlayStoryModeActive;

    lobby->blocker.CustomBlockerStart(true, {}, false, COVER_SECONDS, true);
    // With auto play off NextInChain gives null and one quest is told. With it on and a list of
    // 11, 12 and 13, where only 12 can be fought, starting at 11 plays 11 and 12 and then stops.
    for (; map; map = NextInChain(*map)) {
        co_await PlayStory(map, false);
        co_await PlayStory(map, true);
    }
    lobby->blocker.CustomBlockerStart(false, {}, true, COVER_SECONDS, true);
    MusicManager::play(ProjectConfig::MUSIC_MEMORY, 1, 1);
    isStartingAutoPlayStory = false;
}

engine::Routine<> MemoryPanel::PlayStory(BattleMapData::Quest map, bool isEnd) {
    const std::string& story = isEnd ? map->endStory : map->story;
    // Returning before anything is triggered matters, as there would be no end of a story to wait
    // for.
    if (story.empty()) co_return;
    const Signal ended;
    LobbyMode::instance()->stories.TriggerEvent(story, map->GetOutline(isEnd), ended.Give(), false, -1, -1,
                                                isEnd ? map->storyTag_end : map->storyTag);
    co_await ended.Await();
}

// A skip ends the chain, and so does a quest that could have been fought.
BattleMapData::Quest MemoryPanel::NextInChain(const BattleMapInformation& played) const {
    if (!autoPlayStoryModeActive || EventMode::isEndBySkip() || !IsToldAsStory(played)) return nullptr;
    // The place is looked up anew after each quest, so the chain also ends if the list has changed
    // and no longer holds it.
    const auto last = std::ranges::find(quest_list, played.questID, &BattleMapInformation::questID);
    return last == quest_list.end() || std::next(last) == quest_list.end() ? nullptr : *std::next(last);
}

// -- Battles --

void MemoryPanel::PrepareEnterBattle(const BattleMapData::Quest& map) {
    if (!Preparing::Fetch(ui_prepareQuest, "2_lobby_questPrepareMemory",
                          "[QuestPrepareUIForNormal] (Memory ver.)"))
        return;
    ui_prepareQuest->closeCB = nullptr;
    // The map is captured by value, since the parameter is only a reference and the battle may
    // start after this call has returned. The formation opens only if Setup succeeds.
    if (ui_prepareQuest->Setup(map, [map] { GoIntoMemoryBattle(*map); }, nullptr, std::nullopt))
        ui_prepareQuest->OpenFormation();
}
