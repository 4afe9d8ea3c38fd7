#pragma once

#include <vector>

#include "game/masterdata/features/TaskData.h"

// Which tasks the task screen lists, by the player's progress and the server's clock.
struct TaskListing {
    struct Entry {
        Row<TaskInformation> task;
        int countLogIndex = -1;  // of the missed day that can be bought back
    };

    std::vector<Entry> rows;
    Rows<TaskInformation> group;  // the rewards for the whole day or week

    // `cardID` is that of the library's tab. Without `withGroup` those rewards are rows like any other.
    static TaskListing OfTab(TaskType tab, int cardID, bool withGroup);
    static Rows<TaskInformation> History();
    static bool HasUnreceived(TaskType type);  // whether on show or not
};
