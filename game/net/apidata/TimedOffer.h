#pragma once

#include "game/masterdata/PlayLogLimit.h"
#include "game/masterdata/TimeWindow.h"

// What shops, goods, products and campaigns share: a limit of uses and the time in which they are on offer.
class TimedOffer : public PlayLogLimit, public TimeWindow {
  public:
    FIELDS(TimedOffer, PlayLogLimit, dateBegin, dateEnd, weekdays, hourBegin, hourEnd)
};
