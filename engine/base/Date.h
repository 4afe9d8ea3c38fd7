#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace engine {

// A length of time in ticks of 100 ns.
struct TimeSpan {
    static constexpr int64_t SECOND = 10'000'000;
    static constexpr int64_t MINUTE = 60 * SECOND;
    static constexpr int64_t HOUR = 60 * MINUTE;
    static constexpr int64_t DAY = 24 * HOUR;

    int64_t ticks = 0;

    static TimeSpan fromSeconds(double seconds);
    static TimeSpan fromMinutes(double minutes) { return fromSeconds(minutes * 60); }
    static TimeSpan fromHours(double hours) { return fromSeconds(hours * 3600); }
    static TimeSpan fromDays(double days) { return fromSeconds(days * 86400); }

    double totalSeconds() const { return static_cast<double>(ticks) / SECOND; }
    double totalMinutes() const { return static_cast<double>(ticks) / MINUTE; }
    double totalDays() const { return static_cast<double>(ticks) / DAY; }

    // The parts of "2 days, 3 hours, 4 minutes, 5 seconds"; all negative in a negative span.
    int days() const { return static_cast<int>(ticks / DAY); }
    int hours() const { return static_cast<int>(ticks / HOUR % 24); }
    int minutes() const { return static_cast<int>(ticks / MINUTE % 60); }
    int seconds() const { return static_cast<int>(ticks / SECOND % 60); }

    auto operator<=>(const TimeSpan&) const = default;
    TimeSpan operator-() const { return {-ticks}; }
    TimeSpan operator+(TimeSpan other) const { return {ticks + other.ticks}; }
    TimeSpan operator-(TimeSpan other) const { return {ticks - other.ticks}; }
};

// What calendar and clock show in some place, in ticks of 100 ns since 0001-01-01 there.
struct WallTime {
    int64_t ticks = 0;

    static WallTime of(int year, int month, int day, int hour = 0, int minute = 0,
                       int second = 0);  // throws if none such

    int year() const;
    int month() const;  // 1 to 12
    int day() const;    // 1 to 31
    int hour() const { return timeOfDay().hours(); }
    int minute() const { return timeOfDay().minutes(); }
    int second() const { return timeOfDay().seconds(); }
    int dayOfWeek() const { return static_cast<int>((ticks / TimeSpan::DAY + 1) % 7); }  // 0 is Sunday
    WallTime date() const { return {ticks - ticks % TimeSpan::DAY}; }
    TimeSpan timeOfDay() const { return {ticks % TimeSpan::DAY}; }

    WallTime addDays(int days) const { return {ticks + days * TimeSpan::DAY}; }
    WallTime addMonths(int months) const;  // the last day of a shorter month

    auto operator<=>(const WallTime&) const = default;
    TimeSpan operator-(WallTime other) const { return {ticks - other.ticks}; }
    WallTime operator-(TimeSpan span) const { return {ticks - span.ticks}; }
    WallTime operator+(TimeSpan span) const { return {ticks + span.ticks}; }
};

// A moment, in ticks of 100 ns since 0001-01-01 in UTC: spans and sums hold over a change to summer time. The
// smallest and the largest value stand for "none". Sums stay within them.
struct DateTime {
    static constexpr int64_t LARGEST = 3'155'378'975'999'999'999;

    int64_t ticks = 0;

    static constexpr DateTime min() { return {0}; }
    static constexpr DateTime max() { return {LARGEST}; }
    static DateTime now();                             // of the device; screens ask the runtime's clock
    static DateTime fromUnixSeconds(int64_t seconds);  // counted from 1970-01-01 in UTC
    int64_t unixSeconds() const { return (ticks - UNIX_START) / TimeSpan::SECOND; }
    bool isNone() const { return ticks <= 0 || ticks >= LARGEST; }

    // On the device. Of an hour that its clock shows twice this is the first, and one that it skips lies
    // behind the change.
    WallTime onDevice() const;
    static DateTime of(WallTime shown);
    static DateTime of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0) {
        return of(WallTime::of(year, month, day, hour, minute, second));
    }

    // In a zone so many hours east of UTC.
    WallTime inZone(int hours) const { return {(*this + TimeSpan{hours * TimeSpan::HOUR}).ticks}; }
    static DateTime of(WallTime shown, int hours) {
        return DateTime{shown.ticks} - TimeSpan{hours * TimeSpan::HOUR};
    }

    DateTime addSeconds(double seconds) const { return *this + TimeSpan::fromSeconds(seconds); }

    auto operator<=>(const DateTime&) const = default;
    TimeSpan operator-(DateTime other) const { return {ticks - other.ticks}; }
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    DateTime operator+(TimeSpan span) const {
        int64_t sum = 0;
        if (__builtin_add_overflow(ticks, span.ticks, &sum)) return span.ticks < 0 ? min() : max();
        return {std::clamp<int64_t>(sum, 0, LARGEST)};
    }

    static constexpr int64_t UNIX_START = 621'355'968'000'000'000;
};

// Reads "2021/12/1 0:00+08:00", "2024/5/15 19:59:59", "2024/5/15", the same with "-", and what writeDate
// writes. Without an offset (or "Z") it is in the device's time.
std::optional<DateTime> parseDate(std::string_view text);

// Patterns of yyyy yy y MM M dd d ddd HH H hh h mm m ss s and quoted text; other characters stay. hh is the
// 12-hour clock. ddd takes the names of the days from Sunday on, English ones unless the caller gives its
// own.
std::string formatDate(WallTime date, std::string_view pattern, std::span<const std::string> dayNames = {});
std::string formatDate(DateTime date, std::string_view pattern, std::span<const std::string> dayNames = {});
std::string shortDate(WallTime date);  // yyyy/MM/dd

// Patterns of d hh h mm m ss s and quoted text, as in "mm':'ss"; hours stay below 24, the sign is left to the
// caller.
std::string formatSpan(TimeSpan span, std::string_view pattern);

// Appends the form of JSON texts, "2024-03-05T13:07:09.1234567+08:00", without quotes.
void writeDate(std::string& to, DateTime date);

}  // namespace engine
