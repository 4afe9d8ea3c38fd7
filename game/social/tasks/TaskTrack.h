#pragma once

#include <string>
#include <vector>

#include "game/masterdata/features/TaskData.h"

// The tasks of a group as a track of rewards: those with the same condition and goal share a node, whose paid
// side holds those that need a pass.
struct TaskTrack {
    struct Node {
        std::string key;
        Rows<TaskInformation> free = {}, paid = {};
    };

    std::vector<Node> nodes;

    static TaskTrack OfGroup(int groupID);
    static std::string GetCondition(const TaskInformation& task);  // the key of its node

    static bool IsDue(const Row<TaskInformation>& task);  // it can be received now
    std::vector<int> ReceivedTogether(int taskID) const;  // its whole side of its node
    // All that are due, also where a node has no place for them; on the paid side only with the group's pass.
    std::vector<int> Receivable(bool hasPass) const;

    // The tabs of the groups on show. Both are in the order of their texts: 10 comes before 9.
    static std::vector<std::string> Categories();
    static std::vector<std::string> GroupTabs(const std::string& category);  // "id@name"
    static int GroupOfTab(const std::string& tab);                           // 0 if it names none
};
