/*
 * Works out a task row's stage, progress bar, price and sort key. The constructor takes a snapshot
 * of the player's progress, which most other methods read; BarValue also asks ClientData for the
 * combined task, and the static helpers use none of the snapshot.
 */
#include "game/social/tasks/TaskRowState.h"

#include "engine/base/Text.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

TaskRowState::TaskRowState(Row<TaskInformation> info, int index)
    : task(std::move(info)),
      countLogIndex(index) {
    const TaskProgress* found = ClientData::instance().GetTaskProgress(task->id);
    if (found) progress = *found;
    count = found ? found->GetCount(index) : 0;
    canReceive = task->CanReceived(found, index);
    // A missing pass is just noted; it changes neither canReceive nor the stage.
    lacksPass = task->qualification > 0 &&
                !LookUp::first(ClientData::instance().myQualifies, &Qualify::id, task->qualification);
    // The index is tested first, so a missed day stays Missed even if the task itself has been
    // received.
    if (index >= 0)
        stage = Stage::Missed;
    else if (IsReceived())
        stage = Stage::Received;
    else if (canReceive)
        stage = Stage::Receivable;
}

bool TaskRowState::IsFinished() const {
    return stage == Stage::Missed ? count >= task->amount : stage == Stage::Receivable;
}

float TaskRowState::BarValue() const {
    const TaskProgress* combined = task->combineProgressTask > 0
                                       ? ClientData::instance().GetTaskProgress(task->combineProgressTask)
                                       : nullptr;
    // With amount 10, count 5 and a combined count of 3, the bar shows (5 - 3) / (10 - 3), about
    // 0.29. A combined count that reaches the amount is ignored, and an amount of 0 gives a full
    // bar without dividing.
    const int base = combined && combined->count < task->amount ? combined->count : 0;
    return task->amount > base ? static_cast<float>(count - base) / static_cast<float>(task->amount - base)
                               : 1;
}

int TaskRowState::RetrievePrice() const {
    if (stage != Stage::Missed) return 0;
    return canReceive ? task->retrieveComplete : task->retrieveIncomplete;
}

std::string TaskRowState::SortName(SortOrder order, bool ignoresStage) const {
    int band = 1;
    // Ascending puts received rows in band 2 and receivable or missed ones in 0; descending swaps
    // them, so the reading order stays the same. Rows under way keep band 1.
    if (!ignoresStage && stage != Stage::UnderWay)
        band = (stage == Stage::Received) == (order == SortOrder::DESCENDING) ? 0 : 2;
    return engine::compose("{0}_{1:0000000}_{2:0:0000000}_{3}", band, task->order, task->id, countLogIndex);
}

bool TaskRowState::WaitsForPreTask(const TaskInformation& task) {
    if (task.preTask <= 0) return false;
    const Row<TaskInformation> before = TaskData::GetTaskDataInfo(task.preTask);
    const TaskProgress* progress = ClientData::instance().GetTaskProgress(task.preTask);
    // The earlier task must reach its amount, but its reward need not be received. If it is
    // unknown or has no progress, the task waits.
    return !before || !progress || progress->count < before->amount;
}

bool TaskRowState::IsViewTimeTold(const TimePeriod& viewTime) {
    const int days = ConfigIntData::GetConfig("2_task_receiveTime_hint_visible_day", -1);
    // A setting below 1 lifts the limit. With 3, an end 2 days away is told and one 4 days away is
    // not.
    return days < 1 || (viewTime.GetEndTime() - foundationHooks.serverTime()).totalDays() <= days;
}
