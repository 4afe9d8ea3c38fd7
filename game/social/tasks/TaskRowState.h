#pragma once

#include <optional>
#include <string>

#include "game/masterdata/features/TaskData.h"
#include "game/masterdata/records/TaskProgress.h"
#include "game/ui/cards/SortOptions.h"

// What a task's row says of the player's progress, as it was when the row was set up.
struct TaskRowState {
    enum class Stage { Receivable, UnderWay, Received, Missed };  // a missed day can be bought back

    Row<TaskInformation> task;
    int countLogIndex = -1;
    std::optional<TaskProgress> progress;
    Stage stage = Stage::UnderWay;
    bool canReceive = false;  // of a missed day: its goal was reached
    bool lacksPass = false;
    int count = 0;

    TaskRowState() = default;
    TaskRowState(Row<TaskInformation> task, int countLogIndex);

    bool IsReceived() const { return progress && progress->received; }
    bool IsFinished() const;
    float BarValue() const;  // from where the combined task stands
    int RetrievePrice() const;

    // In either direction what can be received comes first, and what was received last.
    std::string SortName(SortOrder order, bool ignoresStage = false) const;

    static bool WaitsForPreTask(const TaskInformation& task);
    // Whether the end of the time on show is near enough to be told.
    static bool IsViewTimeTold(const TimePeriod& viewTime);
};
