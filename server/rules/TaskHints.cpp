/*
 * Derives two kinds of hints from the task table and the player's progress: how many rewards wait,
 * and how many seconds remain to receive them. Both rely on canReceive to decide whether a reward
 * waits. The counts are stored with the player through setHint, while the deadlines are added to a
 * copy of those hints that goes out with the reply. Deadlines therefore need the counters to be up
 * to date.
 */
#include "server/rules/TaskHints.h"

#include <map>

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/features/TaskGroupData.h"
#include "server/rules/Hints.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

// Tabs ask for their badge in lower case.
std::vector<std::string> countersOf(const TaskInformation& task) {
    const auto configured = [](const char* key, int id) {
        return engine::compose(ConfigStringData::GetConfig(key), id);
    };
    std::vector<std::string> keys{engine::toLowerAscii("task_" + TaskInformation::GetType(task.taskType))};
    // Tasks of other types still count for their own type, group and pass, but not for the common
    // "task" counter.
    if (isAmong(task.taskType, std::vector{TaskType::Daily, TaskType::Weekly, TaskType::NoLimit}))
        keys.emplace_back("task");
    if (const auto group = task.groupID > 0 ? TaskGroupData::GetDataInfo(task.groupID) : nullptr)
        keys.insert(keys.end(), {"taskGroup", configured("z_hintKey_taskForGroup", group->id),
                                 "pass_" + std::to_string(group->category)});
    if (task.qualification > 0) keys.push_back(configured("z_hintKey_taskForQualify", task.qualification));
    return keys;
}

std::string deadlineOf(const TaskInformation& task) {
    const bool isEvent = task.groupID > 0, isDaily = task.taskType == TaskType::Daily;
    return std::string("z_hintKey_task_notification") + (isEvent ? "_event" : "") + (isDaily ? "_daily" : "");
}

engine::TimeSpan timeToReceive(const TaskInformation& task, engine::DateTime now) {
    const engine::TimeSpan onShow = task.viewTime().GetEndTime() - now;
    // The reward is lost at whichever comes first, the end of the task's showing or the restart of
    // its day or week.
    if (task.taskType == TaskType::Daily) return std::min(onShow, restOfDay(now));
    if (task.taskType == TaskType::Weekly) return std::min(onShow, restOfWeek(now));
    return onShow;
}

}  // namespace

void countTaskHints(Call& call) {
    Player& player = call.player();
    std::map<std::string, int> counters;
    for (const TaskProgress& progress : player.taskList) {
        const Row<TaskInformation> task = TaskData::GetDataInfo(progress.id);
        if (!task || task->invisible) continue;
        const bool waits = canReceive(call, *task);
        // Adding false still creates the key with 0, so a counter is set back to 0 once its last
        // reward has been received.
        for (const std::string& key : countersOf(*task)) counters[key] += waits;
    }
    for (const auto& [key, count] : counters) setHint(player, key, count);
}

void tellTaskDeadlines(Call& call) {
    // Thirty days, or 2592000 seconds, doubles as the mark for "nothing waits": a deadline that
    // far off or farther is sent as -1.
    constexpr int farthest = 30 * 24 * 60 * 60;
    if (!call.reply.contains("hints")) return;
    std::map<std::string, int> deadlines;
    for (const Row<TaskInformation>& task : TaskData::GetTable()) {
        // The entry is made before the task is checked, so a kind of deadline whose tasks have
        // nothing waiting still gets its -1.
        int& seconds = deadlines.try_emplace(deadlineOf(*task), farthest).first->second;
        if (!task->invisible && canReceive(call, *task))
            seconds =
                static_cast<int>(std::min<double>(seconds, timeToReceive(*task, call.now).totalSeconds()));
    }
    // The deadlines go into a copy, so they don't end up among the player's own counters.
    engine::Dictionary<std::string, int> hints = call.player().hints;
    for (const auto& [key, seconds] : deadlines)
        hints[ConfigStringData::GetConfig(key)] = seconds < farthest ? seconds : -1;
    call.send("hints", hints);
}

}  // namespace server
