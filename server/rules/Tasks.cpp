/*
 * Matches deeds against the rows of the task table and keeps each player's progress in taskList.
 * countForTasks raises the count of the tasks that a deed fits, canReceive judges from those
 * counts whether a reward waits, and restartTasks sets daily and weekly ones back. Progress
 * entries are made on demand, so a task without one simply hasn't been counted yet.
 */
#include "server/rules/Tasks.h"

#include "game/masterdata/features/TaskData.h"

namespace server {

namespace {

constexpr int daysThatCanBeRetrieved = 3;

bool fitsKind(const TaskInformation& task, const Deed& deed) {
    // A condition2 that starts with one of these signs isn't compared with the deed; the task is
    // treated as if it asked for no kind.
    const bool isOnlyText = task.condition2.starts_with('#') || task.condition2.starts_with('@');
    if (task.condition != deed.condition) return false;
    // A bygone deed needs a lasting task with a list of quests; lists() then checks that its quest
    // is among them.
    if (deed.isBygone && (task.taskType != TaskType::NoLimit || task.pArray2.empty())) return false;
    if (!task.condition2.empty() && !isOnlyText) return task.condition2 == deed.condition2;
    return !deed.isIncidental;
}

bool fitsParameters(const TaskInformation& task, const Deed& deed) {
    // A negative parameter or an empty list in the table asks for nothing, so anything done fits
    // it.
    auto is = [](int asked, int done) { return asked < 0 || asked == done; };
    auto lists = [](const std::vector<int>& asked, int done) {
        return asked.empty() || isAmong(done, asked);
    };
    // For param5 = 10, a deed that leads from level 8 to 11 fits, as 8 < 10 <= 11. The next one,
    // from 11 to 12, doesn't, so passing a level counts once.
    return is(task.param1, deed.param1) && is(task.param2, deed.param2) && is(task.param3, deed.param3) &&
           is(task.param4, deed.param4) && lists(task.pArray1, deed.areaID < 0 ? deed.param1 : deed.areaID) &&
           lists(task.pArray2, deed.questID) &&
           (task.param5 < 0 || (deed.levelBefore < task.param5 && task.param5 <= deed.level));
}

TaskProgress& progressOf(Player& player, int id) {
    const auto found = std::ranges::find(player.taskList, id, &TaskProgress::id);
    if (found != player.taskList.end()) return *found;
    player.taskList.emplace_back().id = id;
    return player.taskList.back();
}

int daysBetween(engine::DateTime earlier, engine::DateTime later) {
    // Whole days are cut off in the server's zone, so 23:50 and 00:10 are one day apart although
    // only 20 minutes passed.
    auto dayOf = [](engine::DateTime date) { return inServerZone(date).ticks / engine::TimeSpan::DAY; };
    return static_cast<int>(dayOf(later) - dayOf(earlier));
}

// The log's keys count the days back, 0 being yesterday.
void logMissedDays(TaskProgress& progress, int daysGone) {
    // After 1 day, the last count goes to key 0 and the old keys 0 and 1 move to 1 and 2. After 3
    // days, keys 0 and 1 get 0, as nothing was done then, and the last count goes to key 2. A day
    // whose reward was received gets no key.
    engine::Dictionary<std::string, int> log;
    for (int back = 0; back < daysThatCanBeRetrieved; ++back) {
        const std::string key = std::to_string(back);
        if (back < daysGone - 1) {
            log[key] = 0;
        } else if (back == daysGone - 1) {
            if (!progress.received) log[key] = progress.count;
        } else if (const int* older = progress.countLog.get(std::to_string(back - daysGone))) {
            log[key] = *older;
        }
    }
    progress.countLog = log;
}

}  // namespace

void countForTasks(Call& call, const Deed& deed) {
    if (deed.times <= 0) return;
    for (const Row<TaskInformation>& task : TaskData::GetTable()) {
        if (!fitsKind(*task, deed) || !fitsParameters(*task, deed) || !task->IsInTime()) continue;
        TaskProgress& progress = progressOf(call.player(), task->id);
        if (progress.count >= task->amount) continue;
        // The count stops at the amount: with 3 of 5 done, a deed of 10 times adds 2.
        progress.count += std::min(deed.times, task->amount - progress.count);
        progress.updatedAt = call.now;
    }
}

bool isQualified(const Player& player, const TaskInformation& task) {
    return task.qualification <= 0 ||
           std::ranges::find(player.qualify, task.qualification, &Qualify::id) != player.qualify.end();
}

bool canReceive(Call& call, const TaskInformation& task) {
    const Player& player = call.player();
    const auto find = [&](int id) {
        const auto found = std::ranges::find(player.taskList, id, &TaskProgress::id);
        return found == player.taskList.end() ? nullptr : &*found;
    };
    // A task without progress passes null here.
    if (!task.CanReceived(find(task.id))) return false;
    if (!task.viewTime().IsInTime(call.now, true)) return false;
    if (task.preTask <= 0) return true;
    const Row<TaskInformation> before = TaskData::GetDataInfo(task.preTask);
    // The task before must have reached its amount; whether its reward was received doesn't
    // matter.
    return before && find(before->id) && find(before->id)->count >= before->amount;
}

void restartTasks(Call& call, engine::DateTime lastVisit) {
    const bool isNewWeek = !isSamePeriod(lastVisit, call.now, EndTimeType::NextWeek);
    for (const Row<TaskInformation>& task : TaskData::GetTable()) {
        const bool isDaily = task->taskType == TaskType::Daily;
        if (!isDaily && !(isNewWeek && task->taskType == TaskType::Weekly)) continue;
        TaskProgress& progress = progressOf(call.player(), task->id);
        // The log has to be written before the next lines clear the count and the received mark
        // that it reads.
        if (isDaily && (task->retrieveComplete >= 0 || task->retrieveIncomplete >= 0))
            logMissedDays(progress, daysBetween(lastVisit, call.now));
        progress.count = 0;
        progress.received = false;
    }
}

}  // namespace server
