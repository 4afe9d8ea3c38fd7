#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/net/apidata/Benefit.h"
#include "game/shell/CommandData.h"

// Which benefits a list shows.
struct BenefitFilter {
    std::string paramType = {};  // empty: all, whatever they apply to
    // The targets, such as areas and quests. A list that is not empty goes before the single id; -1 is any.
    std::vector<int> paramArray1 = {}, paramArray2 = {};
    int param1 = 0, param2 = 0;

    // Those that are on show. Unless `showAll`, only the first of each condition.
    Benefit::List Choose(const Benefit::List& benefits, bool showAll) const;
};

// The way to where a benefit applies, if there is one.
std::optional<CommandData> WayToBenefit(const Benefit& benefit);
