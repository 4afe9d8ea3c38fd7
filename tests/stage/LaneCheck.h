#pragma once

#include "game/battle/core/replay/ReplayCheck.h"
#include "tests/stage/GameStage.h"

// Fights the record of a lane battle again, as far as it tells its course.
RBattleSystem::ReplayVerdict CheckLaneRecord(const std::shared_ptr<BattleLog>& record, GameStage& stage);
