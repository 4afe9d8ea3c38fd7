#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/masterdata/records/Stuff.h"

// One step by which a limit can be raised, and its price.
struct IncreaseConsumeData {
    std::string increase_targetName;
    int increase_targetAmount = 0;
    int increase_targetOrigin = 0;
    Stuff consume;
    int times_stillCan = 0, times_max = 0;
    std::string actionTitle, actionName;
    std::function<bool(const IncreaseConsumeData&)> actionState;  // whether it can be done now

    // Of the room for equipment; none when no more is possible.
    static std::optional<IncreaseConsumeData> NextAssetExpansion();
};
