#pragma once

#include <string>

#include "engine/base/Date.h"
#include "engine/base/Dictionary.h"
#include "engine/base/Fields.h"

// How far the player is with a task.
class TaskProgress {
  public:
    int id = 0;
    int count = 0;
    engine::Dictionary<std::string, int> countLog;  // counts of single periods or targets, by index
    bool received = false;
    engine::DateTime updatedAt;

    int GetCount(int countLogIndex = -1) const {
        const int* logged = countLogIndex < 0 ? nullptr : countLog.get(std::to_string(countLogIndex));
        return logged ? *logged : count;
    }

    FIELDS(TaskProgress, void, id, count, countLog, received, updatedAt)
};
