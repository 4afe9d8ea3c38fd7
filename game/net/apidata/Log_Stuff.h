#pragma once

#include "engine/base/Date.h"
#include "engine/base/Fields.h"

// A line of the history of gems.
class Log_Stuff {
  public:
    int type = 0;  // ends the caption key "2_system_gemHistory_type_"
    int id = 0;
    int amount = 0;  // the change
    int after = 0;
    engine::DateTime createdAt;

    FIELDS(Log_Stuff, void, type, id, amount, after, createdAt)
};
