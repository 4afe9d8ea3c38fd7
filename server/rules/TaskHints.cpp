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
    if (isAmong(task.taskType, std::vector{TaskType::Daily, TaskType::Weekly, TaskType::NoLimit}))
        keys.emplace_back("task");
    if (const auto group = task.groupID > 0 ? TaskGroupData::GetDataInfo(task.groupID) : nullptr)
        keys.insert(keys.end(), {"taskGroup", configured("z_hintKey_taskForGroup", group->id),
                                 "pass_" + std::to_string(group->category)});
    if (task.qualification > 0) keys.push_back(configured("z_hintKey_taskForQualify", task.qualification));
    return keys;
}

}  // namespace

void countTaskHints(Call& call) {
    Player& player = call.player();
    std::map<std::string, int> counters;
    for (const TaskProgress& progress : player.taskList) {
        const Row<TaskInformation> task = TaskData::GetDataInfo(progress.id);
        if (!task || task->invisible) continue;
        const bool waits = canReceive(call, *task);
        for (const std::string& key : countersOf(*task)) counters[key] += waits;
    }
    for (const auto& [key, count] : counters) setHint(player, key, count);
}

}  // namespace server
