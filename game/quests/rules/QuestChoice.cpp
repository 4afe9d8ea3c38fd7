/*
 * Decides which areas and quests are listed, which one is chosen by default, and what follows a
 * battle. IsShown is the gate for listed areas and Listed the one for quests, while the memories
 * use tests of their own. Nothing is stored here, so the answers follow the player's progress at
 * the time of the call.
 */
#include "game/quests/rules/QuestChoice.h"

#include <algorithm>

namespace QuestChoice {

namespace {

bool IsAvailable(const BattleMapInformation& quest) {
    return BattleMapData::IsAvailableQuest(quest.areaID, quest.questID);
}

// The scenes between the quests play by themselves and stand in no list.
Quests Listed(Quests quests) {
    std::erase_if(quests, [](const auto& quest) { return quest->displayRule == DisplayRule::FORCE_DISABLE; });
    return quests;
}

}  // namespace

bool IsShown(const BattleAreaInformation& area, const std::vector<int>& openArea) {
    if (!isAmong(area.id, openArea) || area.displayRule == DisplayRule::FORCE_DISABLE) return false;
    // Only DEFAULT areas depend on the time; any other rule that gets this far shows the area at
    // once.
    return area.displayRule != DisplayRule::DEFAULT || area.IsInTime();
}

Rows<BattleAreaInformation> ListedAreas(AreaCategory category, const std::vector<int>& openArea) {
    Rows<BattleAreaInformation> areas = BattleAreaData::GetDataInfo(category);
    std::erase_if(areas, [&](const auto& area) { return !IsShown(*area, openArea); });
    return areas;
}

int DefaultArea(AreaCategory category, const std::vector<int>& openArea) {
    int areaID = -1, bestOrder = 0;
    for (const auto& area : ListedAreas(category, openArea)) {
        // An equal order replaces the earlier choice: orders 2, 5, 5 give the third area. A
        // negative order is never chosen.
        if (area->order < bestOrder) continue;
        areaID = area->id;
        bestOrder = area->order;
    }
    return areaID;
}

int QuestOnEntering(const Quests& all) {
    const Quests quests = Listed(all);
    if (quests.empty()) return 0;
    int questID = quests.front()->questID;
    for (const auto& quest : quests) {
        // The first gap ends the search: if 1, 2 and 4 are available without a filter and 3 is
        // not, the answer is 2, where LatestOpenQuest gives 4.
        if (quest->filter > 0 || !IsAvailable(*quest)) break;
        questID = quest->questID;
    }
    return questID;
}

int LatestOpenQuest(const Quests& quests, bool anyFilter) {
    int questID = -1;
    for (const auto& quest : Listed(quests))
        if (quest->questID > questID && (anyFilter || quest->filter < 1) && IsAvailable(*quest))
            questID = quest->questID;
    return questID;
}

int Predecessor(const BattleMapInformation& quest) {
    for (const auto& [areaKey, questIDs] : quest.preBattle)
        if (areaOfKey(areaKey) == quest.areaID && !questIDs.empty()) return questIDs.front();
    return -1;
}

Aftermath AfterPlaying(const BattleMapInformation& quest, bool wasPassedBefore) {
    if (!quest.IsPassedThisQuest()) return Aftermath::Lost;
    // The caller must note wasPassedBefore ahead of the battle, since by now a first victory
    // already counts as passed.
    if (wasPassedBefore) return quest.canRecover ? Aftermath::OfferAgain : Aftermath::Nothing;
    if (quest.nextArea == -1) return Aftermath::Nothing;

    const auto area = BattleAreaData::GetDataInfo(quest.areaID);
    const auto next = BattleAreaData::GetDataInfo(quest.nextArea);
    // A missing row for either area also counts as the end of the category.
    return area && next && area->category == next->category ? Aftermath::NextArea : Aftermath::CategoryEnds;
}

Rows<BattleAreaInformation> MemoryAreas() {
    Rows<BattleAreaInformation> areas = BattleAreaData::GetTable();
    std::erase_if(areas, [](const auto& area) {
        return area->memoryCategory == 0 || BattleMapData::GetDataInfos(area->id, area.get()).empty();
    });
    return areas;
}

Quests MemoryQuests(const BattleAreaInformation& area) {
    Quests quests;
    for (const auto& quest : BattleMapData::GetDataInfos(area.id, &area)) {
        // This stands before the test for stories, so in a main area an unpassed quest hides all
        // that follow it, even if it has no story itself.
        if (area.category == AreaCategory::MAIN && !quest->IsPassedThisQuest()) break;
        if (!quest->story.empty() || quest->canBattleInMemory) quests.push_back(quest);
    }
    return quests;
}

}  // namespace QuestChoice
