#pragma once

#include <string>
#include <vector>

#include "game/foundation/FoundationHooks.h"
#include "game/foundation/TimePeriod.h"

// The fields of a row that is valid only for a time. A row takes them as a further base and lists them in its
// own FIELDS line.
struct TimeWindow {
    std::string dateBegin, dateEnd;
    std::vector<int> weekdays;  // 0 is Sunday; empty: every day
    int hourBegin = 0, hourEnd = 0;

    TimePeriod time() const { return timeUntil(dateEnd); }
    // By the server's clock, weekdays and hours included.
    bool IsInTime() const { return time().IsInTime(foundationHooks.serverTime()); }

  protected:
    TimePeriod timeUntil(const std::string& end) const {
        return TimePeriod(dateBegin, end, weekdays, hourBegin, hourEnd, 0);
    }
};

// The window of something that may stay on show after its end.
struct ViewTimeWindow : TimeWindow {
    std::string viewDateEnd;  // empty: dateEnd

    TimePeriod viewTime() const { return timeUntil(viewDateEnd.empty() ? dateEnd : viewDateEnd); }
};
