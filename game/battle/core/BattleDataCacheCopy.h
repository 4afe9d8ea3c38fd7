#pragma once

#include "game/battle/core/BattleDataCache.h"

// What it takes to enter the same battle again once the cache has been cleared.
class BattleDataCacheCopy {
  public:
    int areaID = BattleDataCache::areaID;
    int questID = BattleDataCache::questID;
    std::string type = BattleDataCache::type();
    int teamID = BattleDataCache::teamID;
};
