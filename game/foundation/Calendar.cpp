#include "game/foundation/Calendar.h"

#include "engine/scene/Clock.h"

namespace MiscUtilities {

using engine::DateTime;
using engine::TimeSpan;

namespace {

constexpr TimeSpan lastMillisecond{TimeSpan::SECOND / 1000};

}  // namespace

DateTime GetTodaysBegin(DateTime now) {
    return now.date();
}

DateTime GetTodaysEnd(DateTime now) {
    return now.date().addDays(1) - lastMillisecond;
}

DateTime GetWeekStart(DateTime now) {
    return now.date().addDays(-((now.dayOfWeek() + 6) % 7));
}

DateTime GetWeekEnd(DateTime now) {
    return GetTodaysEnd(GetWeekStart(now).addDays(6));
}

DateTime GetMonthStart(DateTime now) {
    return DateTime::of(now.year(), now.month(), 1);
}

DateTime GetMonthEnd(DateTime now) {
    return GetMonthStart(now).addMonths(1) - lastMillisecond;
}

std::string ShowRestTime(DateTime time) {
    const bool isToday = time.date() == engine::time().now().date();
    return formatDate(time, isToday ? "HH:mm" : "M/d");
}

}  // namespace MiscUtilities
