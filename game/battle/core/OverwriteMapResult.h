#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "game/battle/core/BattleCoreHooks.h"

namespace APIData {

// The server's own version of some quests of an area, for the next battle. It begins like every reply.
class OverwriteMapResult {
  public:
    int errorCode = 0;
    std::string result;
    bool reLogin = false;
    int cdTimeSec = 0;
    int areaID = 0;
    int questID = -1;
    std::string markMapName;
    std::string mapData;  // quest rows as in a map file

    void SetTimeTicks(int64_t milliseconds) {
        if (milliseconds > 0) battleCoreHooks.SetServerTime(milliseconds);
    }

    FIELDS(OverwriteMapResult, void, errorCode, result, reLogin, cdTimeSec, (timeTicks, none, SetTimeTicks),
           areaID, questID, markMapName, mapData)
};

}  // namespace APIData
