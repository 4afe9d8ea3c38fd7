#pragma once

#include <optional>
#include <vector>

#include "game/masterdata/features/TaskData.h"
#include "game/shell/CommandData.h"

// Where a task can be done.
namespace TaskCommand {

std::optional<CommandData> Go(const TaskInformation& task);

bool HasSeveralPlaces(const TaskInformation& task);  // of a battle task
// One for each quest of each area, or for each area. What the tables don't have is left out.
std::vector<CommandData> Places(const std::vector<int>& areaIDs, const std::vector<int>& questIDs);

}  // namespace TaskCommand
