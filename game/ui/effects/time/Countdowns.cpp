/*
 * Finds the day of a reset on the calendar of a given zone, and words a remaining time by picking
 * a pattern for its largest units.
 */
#include "game/ui/effects/time/Countdowns.h"

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"

using namespace engine;

namespace {

WallTime FirstDayAfter(EndTimeType type, WallTime today) {
    // Day 0 is Sunday: it adds 1, Monday adds 7 and Saturday 2, so a Monday leads to the following
    // one.
    if (type == EndTimeType::NextWeek)
        return today.addDays(today.dayOfWeek() == 0 ? 1 : 8 - today.dayOfWeek());
    // Goes back to the first before adding the month, so 31 January gives 1 February.
    if (type == EndTimeType::NextMonth) return today.addDays(1 - today.day()).addMonths(1);
    return today.addDays(1);
}

}  // namespace

DateTime NextReset(EndTimeType type, DateTime now, int timeZone) {
    // The date is taken in the zone: 20:00 UTC is already the next day at UTC+8.
    return DateTime::of(FirstDayAfter(type, now.inZone(timeZone).date()), timeZone);
}

std::string RestTimeCaption(TimeSpan rest) {
    const auto say = [](const char* key, auto... parts) { return compose(Caption::Get(key), parts...); };
    const int days = rest.days(), hours = rest.hours(), minutes = rest.minutes(), seconds = rest.seconds();
    // Minutes are dropped once there are days: 2 days and 30 minutes shows just the 2 days.
    if (days >= 1 && hours == 0) return say("ui_time_rest_moreThanOneDay_0H", days);
    if (days >= 1) return say("ui_time_rest_moreThanOneDay", days, hours);
    if (hours == 0 && minutes == 0) return say("ui_time_rest_lessThenOneHours_0m", seconds);
    if (hours == 0) return say("ui_time_rest_lessThenOneHours", minutes, seconds);
    if (minutes == 0) return say("ui_time_rest_moreThanOneHours_0m", hours);
    return say("ui_time_rest_moreThanOneHours", hours, minutes);
}

std::string CoolDownText(TimeSpan rest) {
    // Days are tested first, since 1 day and 5 minutes also has 0 hours and would read as "5m
    // 00s".
    if (rest.days() >= 1) return compose("{0:0}d {1:00}h", rest.days(), rest.hours());
    if (rest.hours() == 0) return compose("{0:0}m {1:00}s", rest.minutes(), rest.seconds());
    return compose("{0:0}h {1:00}m", rest.hours(), rest.minutes());
}
