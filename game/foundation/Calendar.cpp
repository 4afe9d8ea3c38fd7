/*
 * Cuts a moment to its date and steps by whole days or months from there; an end is the next start
 * less one millisecond.
 */
#include "game/foundation/Calendar.h"

#include "engine/scene/Clock.h"

namespace MiscUtilities {

using engine::TimeSpan;
using engine::WallTime;

namespace {

constexpr TimeSpan lastMillisecond{TimeSpan::SECOND / 1000};

}  // namespace

WallTime GetTodaysBegin(WallTime now) {
    return now.date();
}

WallTime GetTodaysEnd(WallTime now) {
    return now.date().addDays(1) - lastMillisecond;
}

WallTime GetWeekStart(WallTime now) {
    // Turns days counted from Sunday as 0 into days since Monday: Wednesday, 3, gives 2 and
    // Sunday, 0, gives 6.
    return now.date().addDays(-((now.dayOfWeek() + 6) % 7));
}

WallTime GetWeekEnd(WallTime now) {
    return GetTodaysEnd(GetWeekStart(now).addDays(6));
}

WallTime GetMonthStart(WallTime now) {
    return WallTime::of(now.year(), now.month(), 1);
}

WallTime GetMonthEnd(WallTime now) {
    // Stepping from the 1st works for any length of month.
    return GetMonthStart(now).addMonths(1) - lastMillisecond;
}

std::string ShowRestTime(engine::DateTime time) {
    const bool isToday = time.onDevice().date() == engine::time().now().onDevice().date();
    return formatDate(time, isToday ? "HH:mm" : "M/d");
}

}  // namespace MiscUtilities
