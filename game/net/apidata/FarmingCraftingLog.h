/*
 * Joins the outcome of a crafting attempt to its lists of Stuff; a fresh record has both lists
 * empty and stands as Failed until filled.
 */
#pragma once

#include <vector>

#include "game/masterdata/records/Stuff.h"

enum class FarmingCraftingResultType { Failed = 0, Almost = 1, Successful = 2 };
ENUM_NAMES(FarmingCraftingResultType, Failed, Almost, Successful)

// What an attempt at crafting used and gave.
class FarmingCraftingLog {
  public:
    std::vector<Stuff> resourceList, rewardList;
    FarmingCraftingResultType resultType = FarmingCraftingResultType::Failed;

    FIELDS(FarmingCraftingLog, void, resourceList, rewardList, resultType)
};
