#pragma once

#include <string>

#include "engine/base/Date.h"
#include "engine/base/Fields.h"

// A plot of the farm.
class FarmingInfo {
  public:
    int slotID = 0;
    std::string endTime;  // when the crop is ready
    int seedID = 0;

    // The smallest date when there is none.
    engine::DateTime endDateTime() const {
        return engine::parseDate(endTime).value_or(engine::DateTime::min());
    }

    FIELDS(FarmingInfo, void, slotID, endTime, seedID)
};
