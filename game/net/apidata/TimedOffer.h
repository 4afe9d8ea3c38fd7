#pragma once

#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/records/PlayLogLimit.h"

// What shops, goods, products and campaigns share: a limit of uses and the time in which they are on offer.
class TimedOffer : public PlayLogLimit, public TimeWindow {
  public:
    FIELDS(TimedOffer, PlayLogLimit, dateBegin, dateEnd, weekdays, hourBegin, hourEnd)
};
