#pragma once

#include <string>
#include <vector>

#include "game/battle/core/BattleLog.h"

// Fights a record of a turn-based battle again on a stage with the sample world, in frames of one second, and
// gives its text log. `scene` is "turnbattle/BattleScene" or "turnbattle/EmptyScene". The stage's lobby is
// empty from then on.
std::string RerunTurnRecord(const BattleLog& record, const std::string& scene);

// Lets the checker's scene fight records of turn-based battles again, and gives the problem of each; "" for
// one that holds. It makes a stage of its own, and gets its tables from the server that the settings name.
std::vector<std::string> CheckTurnRecords(const std::vector<BattleLog>& records);
