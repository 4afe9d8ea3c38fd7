#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "game/battle/core/BattleLineUp.h"
#include "game/battle/core/BattleLog.h"
#include "game/battle/core/BattleLogEntry.h"
#include "game/battle/core/BattleReplayLog.h"

namespace RBattleSystem {

// Makes BattleDataCache hold the battle of a record, as a replay, and tells who took part in it. None when
// the record's replay log can't be read.
std::optional<BattleLineUp> OpenRecord(const std::shared_ptr<BattleLog>& record);

// The ultimate skills of a battle as records list them.
std::vector<RBattleReplayLogCommand> UltimateSkillsOf(const Data::BattleLogEntries& log);

// Whether two logs tell the same, whatever numbers their actions have. The cast of a unit that falls
// before its turn has taken a number but stands in no record, so a replay counts differently from there on.
bool IsSameCourse(std::string_view logText, std::string_view otherLogText);

}  // namespace RBattleSystem
