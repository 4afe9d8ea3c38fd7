/*
 * Chooses the tasks for a tab of the task screen. OfTab takes the candidates of the tab, drops
 * those IsListed refuses, and sorts the rest into plain rows, group rewards or missed days.
 * History holds the received NoLimit tasks, which OfTab leaves out of their own tab.
 */
#include "game/social/tasks/TaskListing.h"

#include "engine/base/Number.h"
#include "game/foundation/FoundationHooks.h"
#include "game/social/tasks/TaskRowState.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr int DAILY_GROUP = -1, WEEKLY_GROUP = -2;

bool IsReceived(const TaskInformation& task) {
    const TaskProgress* progress = ClientData::instance().GetTaskProgress(task.id);
    return progress && progress->received;
}

Rows<TaskInformation> CandidatesOf(TaskType tab, int cardID) {
    if (tab == TaskType::Library) return TaskData::GetLibraryTaskDataInfos(cardID);
    // Retrieve has no tasks of its own; it looks back at the daily ones.
    return TaskData::GetTaskDataInfos(tab == TaskType::Retrieve ? TaskType::Daily : tab);
}

bool IsListed(const TaskInformation& task, const TaskProgress* progress, TaskType tab) {
    // Retrieve needs progress because OfTab dereferences it for AddMissedDays.
    if (task.invisible || (tab == TaskType::Retrieve && !progress)) return false;
    if (tab == TaskType::NoLimit && (IsReceived(task) || TaskRowState::WaitsForPreTask(task))) return false;
    // A task whose time is over stays listed as long as its reward can still be received.
    return task.time().IsInTime(foundationHooks.serverTime(), true) || task.CanReceived(progress);
}

bool IsGroupReward(const TaskInformation& task, TaskType tab) {
    return (tab == TaskType::Daily && task.groupID == DAILY_GROUP) ||
           (tab == TaskType::Weekly && task.groupID == WEEKLY_GROUP);
}

void AddMissedDays(std::vector<TaskListing::Entry>& rows, const Row<TaskInformation>& task,
                   const TaskProgress& progress) {
    for (const auto& [day, count] : progress.countLog) {
        // The price depends on whether that day's goal was reached: with amount 5, a count of 5
        // costs retrieveComplete and 3 costs retrieveIncomplete. A negative price means the day
        // isn't offered, and a key that is no number is skipped.
        const int price = count >= task->amount ? task->retrieveComplete : task->retrieveIncomplete;
        if (const auto index = engine::parseInt(day); index && price >= 0) rows.push_back({task, *index});
    }
}

}  // namespace

TaskListing TaskListing::OfTab(TaskType tab, int cardID, bool withGroup) {
    TaskListing listing;
    for (const Row<TaskInformation>& task : CandidatesOf(tab, cardID)) {
        const TaskProgress* progress = ClientData::instance().GetTaskProgress(task->id);
        if (!IsListed(*task, progress, tab)) continue;
        // On the Retrieve tab IsGroupReward is false, so daily group rewards are bought back there
        // like other tasks.
        if (withGroup && IsGroupReward(*task, tab))
            listing.group.push_back(task);
        else if (tab == TaskType::Retrieve)
            AddMissedDays(listing.rows, task, *progress);
        else
            listing.rows.push_back({task});
    }
    return listing;
}

Rows<TaskInformation> TaskListing::History() {
    Rows<TaskInformation> tasks = TaskData::GetTaskDataInfos(TaskType::NoLimit);
    std::erase_if(tasks, [](const Row<TaskInformation>& task) { return !IsReceived(*task); });
    return tasks;
}

bool TaskListing::HasUnreceived(TaskType type) {
    return std::ranges::any_of(TaskData::GetTaskDataInfos(), [&](const Row<TaskInformation>& task) {
        // A task without progress counts as not received.
        return task->taskType == type && !IsReceived(*task);
    });
}
