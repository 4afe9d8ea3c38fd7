/*
 * Decides which benefits are shown and where a tap on one leads. BenefitFilter::Choose goes
 * through the benefits in the given order and keeps those that are on show and match the filter's
 * type and targets. WayToBenefit turns a benefit into a command for battles, shop or gacha, and
 * gives none for other types.
 */
#include "game/lobby/benefits/BenefitRules.h"

#include <algorithm>

#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/ServerUtil.h"
#include "game/userdata/ClientData.h"

namespace {

// By default a benefit must be in force and its time not over. Under the other rules being granted
// is enough and the time is not looked at, except that FORCE_DISABLE hides it.
bool IsBenefitOnShow(const Benefit& benefit) {
    const ClientData& player = ClientData::instance();
    if (benefit.displayRule == DisplayRule::DEFAULT)
        return player.IsInForce(benefit) && !benefit.time().IsExpiredTime(ServerUtil::serverTime());
    return player.IsGranted(benefit) && benefit.displayRule != DisplayRule::FORCE_DISABLE;
}

// On both sides a filled list takes the place of the single value, and -1 stands for everything.
// Wanting 7, a benefit with the list {3, 7} hits, one with {3} misses, and one with no list and -1
// hits.
bool HitsTarget(const std::vector<int>& ownList, int own, std::vector<int> wantedList, int wanted) {
    if (wantedList.empty()) {
        if (wanted == -1) return true;
        wantedList = {wanted};
    }
    if (ownList.empty()) return own == -1 || isAmong(own, wantedList);
    return std::ranges::find_first_of(ownList, wantedList) != ownList.end();
}

std::optional<CommandData> WayToBattles(const Benefit& benefit) {
    int areaID = -1, questID = -1;
    // The area comes from the first of these that is given: the category, the list, the single
    // value, and at last the latest main area.
    if (benefit.category != static_cast<int>(AreaCategory::NONE)) {
        areaID = BattleAreaData::GetLatestAreaByCategory(static_cast<AreaCategory>(benefit.category));
    } else if (!benefit.paramArray1.empty()) {
        areaID = benefit.paramArray1.front();
    } else if (benefit.param1 > 0) {
        areaID = benefit.param1;
        if (benefit.paramArray2.empty()) questID = benefit.param2;
    } else {
        areaID = BattleAreaData::GetLatestAreaByCategory(AreaCategory::MAIN);
    }
    // No area was found, so there is no command and nowhere to go.
    if (areaID == -1) return std::nullopt;
    if (const auto first = BattleMapData::GetDataInfo_FirstQuest(areaID)) questID = first->questID;
    return CommandData(CommandType::QUEST, areaID, questID);
}

}  // namespace

Benefit::List BenefitFilter::Choose(const Benefit::List& benefits, bool showAll) const {
    Benefit::List chosen;
    for (const auto& benefit : benefits) {
        if (!IsBenefitOnShow(*benefit)) continue;
        // Of several benefits with the same condition the first one chosen stays. One that failed
        // the filter is not in `chosen`, so it doesn't keep out a later one.
        if (!showAll && std::ranges::count(chosen, benefit->condition, &Benefit::condition) > 0) continue;
        // An empty paramType lets everything on show through, and the targets are then not
        // compared.
        if (paramType.empty() || (benefit->paramType == paramType &&
                                  HitsTarget(benefit->paramArray1, benefit->param1, paramArray1, param1) &&
                                  HitsTarget(benefit->paramArray2, benefit->param2, paramArray2, param2)))
            chosen.push_back(benefit);
    }
    return chosen;
}

std::optional<CommandData> WayToBenefit(const Benefit& benefit) {
    if (benefit.paramType == "battle") return WayToBattles(benefit);
    if (benefit.paramType == "shop") return CommandData(CommandType::SHOP, 1, 1);
    if (benefit.paramType == "gacha") return CommandData(CommandType::GACHA, 1, 1);
    return std::nullopt;
}
