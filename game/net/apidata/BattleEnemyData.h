#pragma once

#include <string>

#include "engine/base/Fields.h"

// An opponent on offer in PvP.
class BattleEnemyData {
  public:
    std::string UID;
    int questID = 0;  // the stage of that battle

    FIELDS(BattleEnemyData, void, UID, questID)
};
