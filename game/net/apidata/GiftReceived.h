#pragma once

#include <string>

#include "game/net/apidata/Gift.h"

// A line of the log of gifts that were taken.
class GiftReceived : public Gift {
  public:
    std::string receivedTime;

    engine::DateTime GetReceivedTime() const { return TimePeriod("", receivedTime, 0).GetEndTime(); }

    FIELDS(GiftReceived, Gift, receivedTime)
};
