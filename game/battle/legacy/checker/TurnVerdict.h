#pragma once

#include <optional>
#include <string>

#include "game/battle/core/BattleDataCache.h"

namespace TurnRules {

// What has come of fighting a record again.
struct Rerun {
    const std::string& log;
    BATTLE_RESULT result;  // NONE: the quest is a story, or the commands of a retreat have run out
};

// A retreat ends wherever the player likes, so its log need only be a part of the repeated one.
bool IsRetreatWithin(const BattleLog& record, const std::string& recordedLog, const std::string& repeatedLog);

// None if the record holds. Reports carry no log; their records are judged by the result alone.
std::optional<std::string> ProblemOf(const BattleLog& record, const std::string& recordedLog,
                                     const Rerun& rerun);

}  // namespace TurnRules
