#pragma once

#include <string>

#include "engine/base/Date.h"
#include "engine/base/Fields.h"
#include "game/foundation/TimePeriod.h"

// A right that the player holds, often for a time only: a subscription, an unlocked feature.
class Qualify {
  public:
    int id = 0;
    std::string endTime;  // empty: for good

    Qualify() = default;
    Qualify(int id, std::string endTime) : id(id), endTime(std::move(endTime)) {}

    bool IsNoEndTime() const { return endTime.empty(); }
    TimePeriod GetTime() const;
    engine::DateTime GetEndTime() const;  // the largest date when there is none
    bool HasQualify() const;              // still, by the server's clock

    FIELDS(Qualify, void, id, endTime)
};
