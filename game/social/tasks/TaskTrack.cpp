/*
 * Arranges a task group as a track of nodes, with free and paid rewards for the same goal side by
 * side. OfGroup builds it by comparing the keys from GetCondition; ReceivedTogether and Receivable
 * then read the nodes. The remaining functions build the category and group tabs and read a
 * group's ID back from its tab.
 */
#include "game/social/tasks/TaskTrack.h"

#include <fmt/ranges.h>
#include <set>

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/masterdata/features/TaskGroupData.h"
#include "game/social/tasks/TaskRowState.h"

TaskTrack TaskTrack::OfGroup(int groupID) {
    Rows<TaskInformation> tasks = TaskData::GetTaskDataInfosByGroup(groupID);
    std::ranges::stable_sort(tasks, {}, [](const Row<TaskInformation>& task) { return task->order; });

    TaskTrack track;
    for (const Row<TaskInformation>& task : tasks) {
        const std::string key = GetCondition(*task);
        auto node = std::ranges::find(track.nodes, key, &Node::key);
        // The iterator from insert is used on, as growing the vector invalidates the old one.
        if (node == track.nodes.end()) node = track.nodes.insert(node, {key});
        (task->qualification > 0 ? node->paid : node->free).push_back(task);
    }
    return track;
}

std::string TaskTrack::GetCondition(const TaskInformation& task) {
    // The whole goal goes into the key, amount included, so tasks for 5 and 10 battles get
    // separate nodes.
    return fmt::format("{}_{}_{}_{}_", task.condition, task.condition2, fmt::join(task.pArray1, ","),
                       fmt::join(task.pArray2, ",")) +
           engine::compose("{0}_{1}_{2}_{3}_{4}_{5}", task.param1, task.param2, task.param3, task.param4,
                           task.param5, task.amount);
}

// Free and paid rewards of a node are kept apart. A task that isn't on the track is returned
// alone.
std::vector<int> TaskTrack::ReceivedTogether(int taskID) const {
    for (const Node& node : nodes)
        for (const Rows<TaskInformation>* side : {&node.free, &node.paid}) {
            std::vector<int> ids;
            for (const Row<TaskInformation>& task : *side) ids.push_back(task->id);
            if (std::ranges::count(ids, taskID) > 0) return ids;
        }
    return {taskID};
}

bool TaskTrack::IsDue(const Row<TaskInformation>& task) {
    return TaskRowState(task, -1).canReceive && !TaskRowState::WaitsForPreTask(*task);
}

std::vector<int> TaskTrack::Receivable(bool hasPass) const {
    std::vector<int> ids;
    const auto add = [&](const Rows<TaskInformation>& side) {
        for (const Row<TaskInformation>& task : side)
            if (IsDue(task)) ids.push_back(task->id);
    };
    for (const Node& node : nodes) {
        add(node.free);
        // Paid rewards depend on the caller's hasPass, since IsDue doesn't look at the pass.
        if (hasPass) add(node.paid);
    }
    return ids;
}

std::vector<std::string> TaskTrack::Categories() {
    // The set drops duplicates and sorts as text, so "10" comes before "2".
    std::set<std::string> categories;
    for (const auto& group : TaskGroupData::GetDataInfos_active())
        categories.insert(std::to_string(group->category));
    return {categories.begin(), categories.end()};
}

std::vector<std::string> TaskTrack::GroupTabs(const std::string& category) {
    std::vector<std::string> tabs;
    for (const auto& group : TaskGroupData::GetDataInfos_active())
        if (std::to_string(group->category) == category)
            tabs.push_back(engine::compose("{0}#{1}@{2}", group->order, group->id, group->GetName()));
    std::ranges::sort(tabs);
    for (std::string& tab : tabs) tab.erase(0, tab.find('#') + 1);
    return tabs;
}

int TaskTrack::GroupOfTab(const std::string& tab) {
    // Reads the ID up to the first '@', so "7@Spring" gives 7. Text that isn't a number gives 0.
    return engine::parseInt(tab.substr(0, tab.find('@'))).value_or(0);
}
