#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"

// A player's castle. The client hands it on as it is.
class Castle {
  public:
    int id = 0;
    std::vector<engine::JsonValue> pointObject;  // its map points
    bool usage = false;
    std::string questInfo;

    FIELDS(Castle, void, id, pointObject, usage, questInfo)
};
