#pragma once

#include <string>
#include <vector>

#include "game/foundation/TimePeriod.h"
#include "game/masterdata/PlayLogLimit.h"

// What shops, goods, products and campaigns share: a limit of uses and the time in which they are on offer.
class TimedOffer : public PlayLogLimit {
  public:
    std::string dateBegin, dateEnd;
    std::vector<int> weekdays;  // 0 is Sunday; empty: every day
    int hourBegin = 0, hourEnd = 24;

    TimePeriod time() const { return TimePeriod(dateBegin, dateEnd, weekdays, hourBegin, hourEnd, 0); }

    FIELDS(TimedOffer, PlayLogLimit, dateBegin, dateEnd, weekdays, hourBegin, hourEnd)
};
