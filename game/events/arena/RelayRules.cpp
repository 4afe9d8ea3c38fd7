/*
 * Checks and fills teams for maps whose places belong to several battles. HasMemberInEachBattle is
 * the test; AllowsPick tries a pick on its own copy of the team and puts the result to that test,
 * while Deal spreads cards without asking it.
 */
#include "game/events/arena/RelayRules.h"

#include <algorithm>
#include <map>

#include "game/teams/rules/Formation.h"

namespace RelayRules {

bool HasMemberInEachBattle(const AssetIDs& members, const BattleMapInformation& map) {
    if (!map.IsGvGBattle()) return true;
    std::map<int, bool> isManned;
    int slot = 0;
    for (const MapPoint& point : map.pointObject)
        if (point.type() == MapPointType::Teammate)
            isManned[point.battle] |= !Formation::At(members, slot++).empty();
    return std::ranges::all_of(isManned, [](const auto& battle) { return battle.second; });
}

AssetIDs Deal(AssetIDs cards, const BattleMapInformation& map) {
    std::erase(cards, "");
    const int slots = map.GetPointCount(MapPointType::Teammate), count = static_cast<int>(cards.size());
    if (count >= slots) return {cards.begin(), cards.begin() + slots};

    const int battles = map.BattleCount(), perBattle = battles > 0 ? slots / battles : 0;
    AssetIDs members(slots);
    // Card i goes to place i / battles of battle i % battles: with 9 slots and 3 battles, cards 0
    // to 3 land in slots 0, 3, 6 and 1. This counts on a battle's places lying side by side on the
    // map.
    for (int i = 0; i < std::min(count, battles * perBattle); ++i)
        members[i / battles + i % battles * perBattle] = cards[i];
    return members;
}

bool AllowsPick(AssetIDs members, int slot, const std::string& assetID, const BattleMapInformation& map) {
    AssetIDs memoryCards;
    const int size = std::max(map.GetPointCount(MapPointType::Teammate), slot + 1);
    Formation(members, memoryCards, size, true).PlaceMember(slot, assetID);
    return HasMemberInEachBattle(members, map);
}

}  // namespace RelayRules
