/*
 * Combines the limits of quest, area, configuration and action points into the number of runs a
 * player may choose. A negative limit means none, so it has to be singled out before a minimum is
 * taken.
 */
#include "game/quests/rules/QuestPlays.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"

namespace QuestPlays {

namespace {

int Tighter(int a, int b) {
    // With a negative value the larger one wins: -1 and 3 give 3, 2 and 3 give 2, and two times -1
    // stays -1.
    return a < 0 || b < 0 ? std::max(a, b) : std::min(a, b);
}

int ConfiguredRuns(const char* key) {
    return std::min(ConfigIntData::GetConfig(key), MOST_RUNS);
}

int RunLimit(const BattleMapInformation& quest) {
    if (quest.mapSpeedBattleType == MapSpeedBattleType::AutoContinuous) {
        const int limit = ConfiguredRuns("2_autoContinuous_uiLimit");
        // The test keeps the -1 of an unlimited quest out of min.
        return quest.HasDailyLimit(true) ? std::min(limit, quest.RestDailyTimes()) : limit;
    }
    const int left = Left(quest);
    return left == UNLIMITED ? MostMopUps() : left;
}

}  // namespace

int Left(const BattleMapInformation& quest, const BattleAreaInformation* area) {
    return Tighter(quest.RestDailyTimes(), area ? area->RestDailyTimes() : UNLIMITED);
}

int Left(const BattleMapInformation& quest) {
    return Left(quest, BattleAreaData::GetDataInfo(quest.areaID).get());
}

int MostMopUps() {
    return ConfiguredRuns("2_mopUp_uiLimit");
}

int Cost(const BattleMapInformation& quest) {
    bool hasBenefit = false;
    return quest.GetCost(hasBenefit);
}

Bounds RunBounds(const BattleMapInformation& quest, int actionPoints) {
    if (quest.mapSpeedBattleType == MapSpeedBattleType::None) return {};
    const int limit = RunLimit(quest);
    const int cost = Cost(quest);
    // A free quest would divide by zero, so it is affordable up to the limit. Otherwise the rest
    // is lost: 47 points at cost 15 pay for 3 runs.
    const int affordable = cost < 1 ? limit : actionPoints / cost;
    return {affordable, std::min(limit, affordable)};
}

std::vector<Stuff> DistinctLoots(const BattleMapInformation& quest) {
    std::vector<Stuff> loots;
    for (const Stuff& loot : quest.loots)
        if (std::ranges::count(loots, loot.id, &Stuff::id) == 0) loots.push_back(loot);
    return loots;
}

std::string RowID(int areaID, int questID) {
    // The zeros let text sort like numbers: 12_005 comes before 12_012, while 12_5 would come
    // after 12_12.
    return engine::compose("{0}_{1:000}", areaID, questID);
}

}  // namespace QuestPlays
