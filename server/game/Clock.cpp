#include "server/game/Clock.h"

#include "game/masterdata/config/ConfigIntData.h"

using engine::DateTime;
using engine::TimeSpan;

namespace server {

namespace {

TimeSpan aheadOfMachine;
std::optional<DateTime> standing;

// Day 0 of the calendar is a Monday.
int64_t periodNumber(DateTime date, EndTimeType period) {
    const engine::WallTime there = inServerZone(date);
    const int64_t day = there.ticks / TimeSpan::DAY;
    if (period == EndTimeType::NextDay) return day;
    if (period == EndTimeType::NextWeek) return day / 7;
    if (period == EndTimeType::NextMonth) return there.year() * 12 + there.month();
    return 0;
}

TimeSpan restOf(int64_t length, DateTime date) {
    return {length - inServerZone(date).ticks % length};
}

}  // namespace

DateTime now() {
    return standing.value_or(DateTime::now() + aheadOfMachine);
}

void setNow(DateTime date) {
    aheadOfMachine = date - DateTime::now();
    if (standing) standing = date;
}

void pass(TimeSpan time) {
    standing = now() + time;
}

int64_t unixMilliseconds(DateTime date) {
    return (date.ticks - DateTime::UNIX_START) / (TimeSpan::SECOND / 1000);
}

std::string dateText(DateTime date) {
    std::string text;
    engine::writeDate(text, date);
    return text;
}

engine::WallTime inServerZone(DateTime date) {
    return date.inZone(ConfigIntData::GetConfig("_timeZone", 0));
}

bool isSamePeriod(DateTime a, DateTime b, EndTimeType period) {
    return periodNumber(a, period) == periodNumber(b, period);
}

TimeSpan restOfDay(DateTime date) {
    return restOf(TimeSpan::DAY, date);
}

TimeSpan restOfWeek(DateTime date) {
    return restOf(7 * TimeSpan::DAY, date);
}

}  // namespace server
