#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/battle/core/BattleLog.h"

// One page of the server's recorded battles. The two numbers ask for the next page.
class ReplayLog {
  public:
    int errorCode = 0;
    std::string result;
    std::vector<std::shared_ptr<BattleLog>> BattleLogs;
    int hasCompletedCount = 0;
    int conditionKey = 0;

    bool IsBeyondLast() const { return hasCompletedCount == -1 || conditionKey == -1; }

    FIELDS(ReplayLog, void, errorCode, result, BattleLogs, hasCompletedCount, conditionKey)
};
