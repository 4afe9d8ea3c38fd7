#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/ui/cards/SortOptions.h"

// The tabs that a kind of screen always has. The first is active at the start.
struct FixedTabs {
    std::vector<std::string> keys;
    SortOrder order = SortOrder::NONE;  // NONE: the bar keeps its own

    static std::optional<FixedTabs> Of(const std::string& displayType);
};
