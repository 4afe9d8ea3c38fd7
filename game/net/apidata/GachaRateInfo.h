#pragma once

#include "engine/base/Fields.h"

// A row of a gacha's table of rates, or of the table of its guaranteed draw.
class GachaRateInfo {
  public:
    int gachaID = 0;
    int id = 0, rare = 0, limit = 0, buildID = 0, buildID_suffix = 0, amount = 0;
    double probability = 0;

    FIELDS(GachaRateInfo, void, gachaID, id, rare, limit, buildID, buildID_suffix, amount, probability)
};
