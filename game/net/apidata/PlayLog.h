#pragma once

#include <string>

#include "engine/base/Fields.h"

// How often the player has used a limited thing in the present period.
class PlayLog {
  public:
    std::string key;
    int param1 = 0, param2 = 0;
    int counter = 0;

    FIELDS(PlayLog, void, key, param1, param2, counter)
};
