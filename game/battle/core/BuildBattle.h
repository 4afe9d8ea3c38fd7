#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/battle/core/BattleData.h"
#include "game/battle/core/BattleLineUp.h"

class BattleMapInformation;

namespace RBattleSystem {

struct BuiltBattle {
    std::vector<std::shared_ptr<BattleUnitData>> unitDataList;  // of both sides, in the order of the points
    Data::BattleData battleData;                                // what the simulation is initialised with
};

// What both kinds of battle begin with: it empties the buffs, gives the quest's global ones, seeds the
// battle's random numbers and makes the units of both sides, in the order of the points. None as for
// BuildBattle.
std::optional<std::vector<std::shared_ptr<BattleUnitData>>> PlaceUnits(const BattleMapInformation& map,
                                                                       const BattleLineUp& lineUp,
                                                                       int randomSeed);

// Sets up the lane battle of a quest, for the game and for replays alike: it empties the buffs, gives the
// quest's global ones, seeds the battle's random numbers and makes the units. Nothing may draw from those
// numbers between this and the simulation. No card of the line-up is changed.
//
// None when the quest has places for the player's team and none of the player's own cards stands on one.
std::optional<BuiltBattle> BuildBattle(const BattleMapInformation& map, const BattleLineUp& lineUp,
                                       int randomSeed);

}  // namespace RBattleSystem
