// The rewards of tasks.
#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/features/TaskData.h"
#include "game/net/apidata/BattleResult.h"
#include "server/game/Commands.h"
#include "server/rules/Growth.h"
#include "server/rules/Owning.h"
#include "server/rules/Tasks.h"

namespace server {

namespace {

TaskProgress& progressOf(Player& player, int id) {
    const auto progress = std::ranges::find(player.taskList, id, &TaskProgress::id);
    require(progress != player.taskList.end() && TaskData::GetDataInfo(id), "server_taskNotDone");
    return *progress;
}

void sendRewards(Call& call, const std::vector<Stuff>& things) {
    BattleResult rewards;
    rewards.loots = stacked(grant(call, things));
    call.send("rewards", rewards);
    call.sendGrants(rewards.loots);
    call.sendOwn({"taskList", "item", "hints"});
}

void getTaskList(Call& call) {
    call.sendOwn({"taskList", "hints"});
}

// Clients ask for tasks with the same goal together, though some may need a pass that the player lacks.
void receive(Call& call) {
    bool isAnyDue = false;
    std::vector<Stuff> things;
    for (const int id : call.get<std::vector<int>>("id")) {
        const Row<TaskInformation> task = TaskData::GetDataInfo(id);
        if (!task || !canReceive(call, *task)) continue;
        isAnyDue = true;
        TaskProgress& progress = progressOf(call.player(), id);
        progress.received = true;
        progress.updatedAt = call.now;
        std::ranges::copy(task->GetGifts(), std::back_inserter(things));
    }
    require(isAnyDue, "server_taskNotDone");
    sendRewards(call, things);
}

void buyBack(Call& call, const TaskInformation& task, TaskProgress& progress, int day) {
    const int* count = progress.countLog.get(std::to_string(day));
    require(count && isQualified(call.player(), task), "server_taskNotDone");
    const int price = *count >= task.amount ? task.retrieveComplete : task.retrieveIncomplete;
    require(price >= 0, "server_notForSale");
    pay(call, ConfigIntData::GetConfig("itemIDForFreeGem"), price);
    progress.countLog.erase(std::to_string(day));
}

void retrieve(Call& call) {
    std::vector<Stuff> things;
    for (const auto& [id, days] :
         call.get<engine::Dictionary<std::string, std::vector<int>>>("retrieveList")) {
        TaskProgress& progress = progressOf(call.player(), engine::parseInt(id).value_or(-1));
        const Row<TaskInformation> task = TaskData::GetDataInfo(progress.id);
        for (const int day : days) {
            buyBack(call, *task, progress, day);
            std::ranges::copy(task->GetGifts(), std::back_inserter(things));
        }
    }
    sendRewards(call, things);
}

const Commands taskCommands{
    {"GetTaskList", getTaskList}, {"ReceiveTaskGift", receive}, {"RetrieveTaskGift", retrieve}};

}  // namespace

}  // namespace server
