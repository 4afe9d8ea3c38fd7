#pragma once

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/masterdata/records/Stuff.h"

// A line of the history of draws.
class Log_Gacha {
  public:
    std::string name;
    std::vector<Stuff> result, extraResult;
    engine::DateTime createdAt;

    FIELDS(Log_Gacha, void, name, result, extraResult, createdAt)
};
