/*
 * Decides whether a moment lies within a period of dates, weekdays and hours, and words its limits
 * and remaining time for the player. Dates are stored as text and parsed whenever they are needed;
 * a missing limit becomes the earliest or latest possible date, so that comparisons need no
 * special case. Server time and the game's zone come from the foundation hooks. For periods that
 * recur by weekday or hour, the remaining time is worked out on a temporary period that covers the
 * current cycle.
 */
#include "game/foundation/TimePeriod.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/Calendar.h"
#include "game/foundation/FoundationHooks.h"

using engine::compose;
using engine::DateTime;
using engine::TimeSpan;

namespace {

std::string caption(const std::string& key) {
    return foundationHooks.caption(key);
}

std::string captionWith(const std::string& key, const engine::Value& argument) {
    return compose(caption(key), argument);
}

// An unreadable date is logged and then treated as if none had been given.
DateTime readDate(const std::string& text, DateTime without) {
    if (text.empty()) return without;
    if (const std::optional<DateTime> date = engine::parseDate(text)) return *date;
    engine::logWarning("TimePeriod: no date: " + text);
    return without;
}

// Hours 0 and 24 are not accepted here, so passing them leaves the member at its initial value.
bool isHour(int hour) {
    return hour >= 1 && hour <= 23;
}

// Read once: a later change of the language leaves them as they are.
const std::array<std::string, 7>& weekdayNames() {
    static const std::array<std::string, 7> names = [] {
        std::array<std::string, 7> read;
        for (size_t day = 0; day < read.size(); ++day)
            read[day] = caption("ui_weekly_" + std::to_string(day));
        return read;
    }();
    return names;
}

std::string fullTimePassed(TimeSpan span) {
    constexpr int DAYS_OF_YEAR = 365;
    // Years are taken as 365 days flat: 400 days and 3 hours give 1 year, 35 days and 3 hours.
    // Parts that are zero are left out, so an empty span gives an empty text.
    const std::pair<int, const char*> parts[] = {{span.days() / DAYS_OF_YEAR, "ui_time_passed_years"},
                                                 {span.days() % DAYS_OF_YEAR, "ui_time_passed_days"},
                                                 {span.hours(), "ui_time_passed_hours"},
                                                 {span.minutes(), "ui_time_passed_minutes"},
                                                 {span.seconds(), "ui_time_passed_seconds"}};
    std::string text;
    for (const auto& [number, key] : parts)
        if (number > 0) text += std::to_string(number) + caption(key);
    return text;
}

}  // namespace

TimePeriod::TimePeriod(std::string _dateBegin, std::string _dateEnd, int _duration)
    : dateBegin(std::move(_dateBegin)),
      dateEnd(std::move(_dateEnd)),
      durationSec(_duration) {}

TimePeriod::TimePeriod(std::string _dateBegin, std::string _dateEnd, std::vector<int> _weekdays,
                       int _hourBegin, int _hourEnd, int _duration)
    : dateBegin(std::move(_dateBegin)),
      dateEnd(std::move(_dateEnd)),
      weekdays(std::move(_weekdays)) {
    if (isHour(_hourBegin)) hourBegin = _hourBegin;
    if (isHour(_hourEnd)) hourEnd = _hourEnd;
    if (_duration > 0) durationSec = _duration;
}

DateTime TimePeriod::GetBeginTime() const {
    return readDate(dateBegin, DateTime::min());
}

DateTime TimePeriod::GetEndTime() const {
    // A duration of at least one second takes precedence over dateEnd and counts from the begin:
    // 3600 ends the period an hour after it. Without a begin date there is nothing to count from,
    // so the period stays open.
    if (durationSec < 1) return readDate(dateEnd, DateTime::max());
    if (dateBegin.empty()) return DateTime::max();
    return GetBeginTime() + TimeSpan{durationSec * TimeSpan::SECOND};
}

bool TimePeriod::HasEndDate() const {
    return !dateEnd.empty() || durationSec > 0;
}

bool TimePeriod::IsArrivedTime(DateTime now) const {
    // Both this and the expiry test are strict: at the exact begin the period has not arrived yet,
    // and at the exact end it has not expired yet.
    return dateBegin.empty() || GetBeginTime() < now;
}

bool TimePeriod::IsExpiredTime(DateTime now) const {
    return HasEndDate() && GetEndTime() < now;
}

// Dates count only when both are given: a begin alone, or with a duration, sets no limit here. Weekdays and
// hours are those of the game's zone, wherever the device is.
bool TimePeriod::IsInTime(DateTime now, bool ignoreHourAndWeek) const {
    if (!dateBegin.empty() && !dateEnd.empty() && (IsExpiredTime(now) || !IsArrivedTime(now))) return false;
    if (ignoreHourAndWeek) return true;
    const engine::WallTime there = foundationHooks.inGamesZone(now);
    if (!weekdays.empty() && std::ranges::find(weekdays, there.dayOfWeek()) == weekdays.end()) return false;
    // The end hour is excluded: 9 to 12 runs from 9:00 until just before 12:00. The begin must be
    // the smaller number, as no hour is both at least 22 and below 6.
    return hourBegin <= there.hour() && there.hour() < hourEnd;
}

int64_t TimePeriod::GetRestTime() const {
    // In ticks, and negative once the end has passed. Here 0 also means that no end date is given,
    // even if a duration is set.
    return dateEnd.empty() ? 0 : (GetEndTime() - foundationHooks.serverTime()).ticks;
}

bool TimePeriod::IsToday(DateTime target) {
    // Compares the starts of the two days in the game's zone, so the device's own midnight plays
    // no part.
    const auto day = [](DateTime time) {
        return MiscUtilities::GetTodaysBegin(foundationHooks.inGamesZone(time));
    };
    return day(target) == day(foundationHooks.serverTime());
}

std::string TimePeriod::GetTC_HourBegin() const {
    return captionWith("ui_time_hourBegin", hourBegin);
}

std::string TimePeriod::GetTC_HourEnd() const {
    return captionWith(hourEnd == 24 ? "ui_time_hourEnd_24" : "ui_time_hourEnd", hourEnd);
}

std::string TimePeriod::GetTC_DateBegin(const std::string& format) const {
    if (dateBegin.empty()) return caption("ui_time_dateBegin_empty");
    return GetTimeFormat(format.empty() ? caption("ui_time_dateBegin") : format, GetBeginTime());
}

std::string TimePeriod::GetTC_DateEnd(const std::string& format, int emptyType) const {
    if (!HasEndDate()) return caption("ui_time_dateEnd_empty_" + std::to_string(emptyType));
    const DateTime end = GetEndTime();
    // Comes before the caller's format is looked at, so an end 365 days or more away gets the
    // fixed caption whatever the format. This also catches the open end of a duration without a
    // begin date.
    if (end - foundationHooks.serverTime() >= TimeSpan{365 * TimeSpan::DAY})
        return caption("ui_time_dateEnd_tooLong");
    if (!format.empty()) return GetTimeFormat(format, end);
    // The year is shown only if it differs from that of the begin. The years are compared in the
    // device's zone.
    const bool isSameYear = GetBeginTime().onDevice().year() == end.onDevice().year();
    return GetTimeFormat(caption(isSameYear ? "ui_time_dateEnd_m" : "ui_time_dateEnd_y"), end);
}

std::string TimePeriod::GetTC_RestTime(int& type) const {
    const DateTime now = foundationHooks.serverTime();
    if (!IsInTime(now) && IsExpiredTime(now)) {
        type = Expired;
        return caption("ui_passed_expired");
    }
    // Without weekdays or a begin hour the period doesn't recur, so the time left runs to its real
    // end.
    if (hourBegin == 0 && weekdays.empty()) {
        const DateTime end = GetEndTime();
        type = end == DateTime::max() ? NoLimit : Remaining;
        return type == NoLimit ? caption("ui_passed_noLimit") : GetTimePassed((end - now).ticks, false);
    }
    type = ThisCycle;
    // The inner call reports a type of its own, which must not replace ThisCycle.
    int ignored = 0;
    return CurrentCycle(now).GetTC_RestTime(ignored);
}

// Up to the last hour of today or, where only weekdays count, of the coming Sunday.
TimePeriod TimePeriod::CurrentCycle(DateTime now) const {
    const engine::WallTime there = foundationHooks.inGamesZone(now);
    // Adds 4 days when dayOfWeek is 3 and a full 7 when it is 0. With a begin hour the cycle ends
    // on the same day.
    const engine::WallTime endDay = hourBegin == 0 ? there.addDays(7 - there.dayOfWeek()) : there;
    const auto momentOf = [&](engine::WallTime day, int hours, int seconds) {
        // The distance from the present wall time to the wanted one, added to now, gives the real
        // moment. With a begin hour of 9 at 10:30 it is minus 1:30. The result is written in UTC
        // with a "Z", because the new period parses its dates from text again.
        const TimeSpan ahead =
            day.date() - there + TimeSpan{hours * TimeSpan::HOUR + seconds * TimeSpan::SECOND};
        return engine::formatDate((now + ahead).inZone(0), "yyyy/M/d HH:mm:ss'Z'");
    };
    // One second is taken off, so an end hour of 12 gives 11:59:59. The minimum of 1 keeps an end
    // hour of 0 from slipping into the previous day.
    return {momentOf(there, hourBegin, 0), momentOf(endDay, std::max(hourEnd, 1), -1), 0};
}

std::string TimePeriod::GetTimeFormat(const std::string& format, DateTime dateTime) {
    const engine::Value arguments[] = {dateTime};
    return engine::composeFrom(format.empty() ? "{0:yyyy/M/d}" : format, arguments, weekdayNames());
}

std::string TimePeriod::GetTimePassed(int64_t passed, bool isShowAll) {
    const TimeSpan span{passed};
    if (isShowAll) return fullTimePassed(span);
    // Only the largest unit is named: 1 day and 5 hours give the caption for 1 day. Exactly 365
    // days are still given in days; the year caption starts at 366.
    if (span.days() > 365) return caption("ui_passed_year");
    if (span.days() >= 1) return captionWith("ui_passed_days", span.days());
    if (span.hours() >= 1) return captionWith("ui_passed_hours", span.hours());
    if (span.minutes() >= 1) return captionWith("ui_passed_minutes", span.minutes());
    return caption("ui_passed_notEnoughMins");
}
