#pragma once

#include <string>

#include "engine/base/Fields.h"

namespace APIData {

// The server's own version of some quests of an area, for the next battle.
class OverwriteMapResult {
  public:
    int errorCode = 0;
    std::string result;
    int areaID = 0;
    int questID = -1;
    std::string markMapName;
    std::string mapData;  // quest rows as in a map file

    FIELDS(OverwriteMapResult, void, errorCode, result, areaID, questID, markMapName, mapData)
};

}  // namespace APIData
