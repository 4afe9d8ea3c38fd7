#pragma once

#include <vector>

#include "engine/base/Fields.h"

// The items that an expedition may bring.
class ExpeditionReward {
  public:
    int id = 0;
    std::vector<int> predictRewardIDs;

    FIELDS(ExpeditionReward, void, id, predictRewardIDs)
};
