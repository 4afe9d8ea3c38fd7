#pragma once

#include <optional>

#include "game/battle/core/BattleLineUp.h"
#include "game/masterdata/MasterTable.h"

class BattleAreaInformation;
class BattleMapInformation;

// What a battle of either kind is built from.
struct PreparedBattle {
    BattleLineUp lineUp;
    Row<BattleAreaInformation> area;  // may be none
    Row<BattleMapInformation> map;
};

// Gathers it for the battle that BattleDataCache names, from the client state or, in a replay, from the
// record, and fills the replay log. None, after a warning, without the quest or without a contest's opponent.
// A caller that asks for the `problem` gets it in place of the warning.
std::optional<PreparedBattle> PrepareBattle(std::string* problem = nullptr);
