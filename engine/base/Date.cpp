/*
 * Converts between ticks, calendar dates, the device's clock and texts. Calendar work goes through
 * calendarDay() and midnight(), which shift the day count between year 1 and the 1970 start of
 * std::chrono. The device's zone enters through offsetAt(): onDevice() adds its offset, while
 * DateTime::of() has to try offsets, as the right one depends on the moment it is looking for.
 * DateReader eats a text from the left, and fillPattern() writes one, leaving the meaning of the
 * letters to its caller.
 */
#include "engine/base/Date.h"

#include <array>
#include <chrono>
#include <cmath>
#include <ctime>
#include <stdexcept>

#include "engine/base/Rounding.h"

namespace engine {

namespace {

using namespace std::chrono;

constexpr int64_t DAYS_TO_1970 = DateTime::UNIX_START / TimeSpan::DAY;
constexpr std::array<std::string_view, 7> ENGLISH_DAYS = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};

// Expects no negative ticks, as the division rounds towards zero. Day 719162 is 1970-01-01.
year_month_day calendarDay(WallTime date) {
    return sys_days{days{date.ticks / TimeSpan::DAY - DAYS_TO_1970}};
}

WallTime midnight(year_month_day day) {
    return {(sys_days{day}.time_since_epoch().count() + DAYS_TO_1970) * TimeSpan::DAY};
}

// What the device's clock shows more than UTC at a moment. Whole minutes, as texts give it; only the
// local times of the 19th century had seconds too.
TimeSpan offsetAt(DateTime date) {
    // Done once, because localtime_r need not read the zone by itself.
    static const bool zoneIsRead = (tzset(), true);
    (void)zoneIsRead;
    const time_t moment = date.unixSeconds();
    tm local{};
    localtime_r(&moment, &local);
    return {local.tm_gmtoff / 60 * TimeSpan::MINUTE};
}

// Pads with zeros but never cuts: 5 with 2 digits is "05", 2024 with 3 stays "2024". A minus sign
// would land behind the zeros, so the number must not be negative.
void appendNumber(std::string& to, int64_t number, size_t digits) {
    const std::string text = std::to_string(number);
    to.append(digits > text.size() ? digits - text.size() : 0, '0').append(text);
}

// Calls `fill(letter, count)` for each run of a letter; where that answers false, and for all else, the text
// stays.
template <class Fill>
void fillPattern(std::string& to, std::string_view pattern, Fill fill) {
    for (size_t at = 0; at < pattern.size();) {
        const char letter = pattern[at];
        if (letter == '\'' || letter == '"') {
            // A quote without its partner runs to the end of the pattern. "mm':'ss" gives a run of
            // two m, a bare ":" and a run of two s.
            const size_t end = std::min(pattern.find(letter, at + 1), pattern.size());
            to.append(pattern.substr(at + 1, end - at - 1));
            at = end + 1;
            continue;
        }
        const size_t end = std::min(pattern.find_first_not_of(letter, at), pattern.size());
        if (!fill(letter, end - at)) to.append(pattern.substr(at, end - at));
        at = end;
    }
}

// Reads a date text from left to right.
class DateReader {
  public:
    explicit DateReader(std::string_view text) : rest(text) {}

    std::optional<DateTime> read() {
        const std::optional<int> year = number(4);
        // Kept because the second separator must equal the first: "2024/5-15" is refused.
        const char separator = rest.empty() ? '\0' : rest.front();
        if (!year || (separator != '/' && separator != '-') || !take(separator)) return {};
        const std::optional<int> month = number(2);
        if (!month || !take(separator)) return {};
        const std::optional<int> day = number(2);
        if (!day) return {};
        const year_month_day calendar{std::chrono::year{*year}, std::chrono::month(*month),
                                      std::chrono::day(*day)};
        if (*year < 1 || !calendar.ok()) return {};
        const WallTime date = midnight(calendar);
        return rest.empty() ? DateTime::of(date) : readTime(date);
    }

  private:
    std::optional<DateTime> readTime(WallTime date) {
        if (!take(' ') && !take('T')) return {};
        const std::optional<int> hour = number(2);
        if (!hour || *hour > 23 || !take(':')) return {};
        const std::optional<int> minute = number(2);
        // Without a colon the seconds are 0; a colon with no digits behind it fails.
        const std::optional<int> second = take(':') ? number(2) : 0;
        if (!minute || *minute > 59 || !second || *second > 59) return {};
        date.ticks += *hour * TimeSpan::HOUR + *minute * TimeSpan::MINUTE + *second * TimeSpan::SECOND;
        if (take('.')) {
            const std::optional<int64_t> ticks = fraction();
            if (!ticks) return {};
            date.ticks += *ticks;
        }
        take(' ');
        return rest.empty() ? DateTime::of(date) : readOffset(date);
    }

    std::optional<DateTime> readOffset(WallTime date) {
        TimeSpan offset;
        if (!take('Z')) {
            const int sign = take('-') ? -1 : 1;
            if (sign == 1 && !take('+')) return {};
            // The colon may be missing and the hours may have one digit before it: "+8:00",
            // "+08:00" and "+0800" read the same, while "+800" is refused as 80 hours.
            const std::optional<int> hours = number(2);
            take(':');
            const std::optional<int> minutes = number(2);
            if (!hours || *hours > 14 || !minutes || *minutes > 59) return {};
            // The offset is what the clock shows more than UTC, so it is subtracted below:
            // 0:00+08:00 is 16:00 UTC the day before.
            offset.ticks = sign * (*hours * TimeSpan::HOUR + *minutes * TimeSpan::MINUTE);
        }
        if (!rest.empty()) return {};
        // Shifted like other dates, 0001-01-01 at -05:00 would lie 5 hours after the start and
        // count as a real date.
        const DateTime asUtc{date.ticks};
        return asUtc.isNone() ? asUtc : asUtc - offset;  // "none" is none everywhere
    }

    // Stops after the given digits and leaves the rest to the next step, so "20240515" fails at
    // the separator. The small limits also keep the value within int.
    std::optional<int> number(size_t mostDigits) {
        int value = 0;
        size_t count = 0;
        for (; count < mostDigits && count < rest.size() && isDigit(rest[count]); ++count)
            value = value * 10 + (rest[count] - '0');
        rest.remove_prefix(count);
        return count > 0 ? std::optional(value) : std::nullopt;
    }

    std::optional<int64_t> fraction() {
        int64_t ticks = 0;
        int64_t unit = TimeSpan::SECOND;
        if (rest.empty() || !isDigit(rest.front())) return {};
        // "25" adds 2 * 1000000 and 5 * 100000, which is 2500000 ticks or a quarter of a second.
        // After seven digits the unit is 0, so further ones are read but add nothing.
        for (; !rest.empty() && isDigit(rest.front()); rest.remove_prefix(1)) {
            unit /= 10;
            ticks += (rest.front() - '0') * unit;
        }
        return ticks;
    }

    bool take(char expected) {
        if (!rest.starts_with(expected)) return false;
        rest.remove_prefix(1);
        return true;
    }

    static bool isDigit(char unit) { return unit >= '0' && unit <= '9'; }

    std::string_view rest;
};

}  // namespace

TimeSpan TimeSpan::fromSeconds(double seconds) {
    const double ticks = std::round(seconds * SECOND);
    // Tested first, since clamp lets NaN through and casting it is undefined.
    if (std::isnan(ticks)) throw std::invalid_argument("a time span that is no number");
    // Just below 2^63, so that infinity and huge values can be cast.
    constexpr double BOUND = 9.2e18;
    return {static_cast<int64_t>(std::clamp(ticks, -BOUND, BOUND))};
}

WallTime WallTime::of(int year, int month, int day, int hour, int minute, int second) {
    const year_month_day calendar{std::chrono::year{year}, std::chrono::month(static_cast<unsigned>(month)),
                                  std::chrono::day(static_cast<unsigned>(day))};
    const bool timeIsRight =
        hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
    // Refuses 2023-02-29, a second of 60, and years after 9999, whose last tick is LARGEST.
    if (year < 1 || year > 9999 || !calendar.ok() || !timeIsRight) throw std::out_of_range("no such date");
    return {midnight(calendar).ticks + hour * TimeSpan::HOUR + minute * TimeSpan::MINUTE +
            second * TimeSpan::SECOND};
}

int WallTime::year() const {
    return static_cast<int>(calendarDay(*this).year());
}
int WallTime::month() const {
    return static_cast<int>(static_cast<unsigned>(calendarDay(*this).month()));
}
int WallTime::day() const {
    return static_cast<int>(static_cast<unsigned>(calendarDay(*this).day()));
}

WallTime WallTime::addMonths(int count) const {
    const year_month_day start = calendarDay(*this);
    // The sum carries over years, so one month back from January is December of the year before.
    // January 31, 2024 and one month gives February 29, at the same time of day.
    const year_month month = start.year() / start.month() + months(count);
    const year_month_day_last last = month / std::chrono::last;
    return midnight(month / std::min(start.day(), last.day())) + timeOfDay();
}

DateTime DateTime::now() {
    const auto sinceStart = duration_cast<duration<int64_t, std::ratio<1, TimeSpan::SECOND>>>(
        system_clock::now().time_since_epoch());
    return {UNIX_START + sinceStart.count()};
}

DateTime DateTime::fromUnixSeconds(int64_t seconds) {
    // Clamped before multiplying, so that the product fits; the sum then stops at 0 or LARGEST,
    // which both count as none.
    constexpr int64_t BOUND = LARGEST / TimeSpan::SECOND;
    return DateTime{UNIX_START} + TimeSpan{std::clamp(seconds, -BOUND, BOUND) * TimeSpan::SECOND};
}

WallTime DateTime::onDevice() const {
    // "None" keeps its ticks, so that it shows the same date in every zone.
    return {isNone() ? ticks : (*this + offsetAt(*this)).ticks};
}

// No zone is a whole day from UTC, so a change of the clock near the date lies between a day before and
// after.
DateTime DateTime::of(WallTime shown) {
    const DateTime asUtc{shown.ticks};
    if (asUtc.isNone()) return asUtc;
    const TimeSpan day{TimeSpan::DAY}, before = offsetAt(asUtc - day);
    // An offset fits if it still holds at the moment it gives; trying the earlier one first picks
    // the first of a doubled hour. Say the clock jumps from 2:00 at +1 h to 3:00 at +2 h, and 2:30
    // is asked for. +1 h gives 1:30 UTC, where +2 h holds; +2 h gives 0:30 UTC, where +1 h holds.
    // Neither fits, so the earlier offset is used, and 1:30 UTC shows as 3:30.
    if (offsetAt(asUtc - before) == before) return asUtc - before;
    const TimeSpan after = offsetAt(asUtc + day);
    return asUtc - (offsetAt(asUtc - after) == after ? after : before);
}

std::optional<DateTime> parseDate(std::string_view text) {
    return DateReader(text).read();
}

std::string formatDate(WallTime date, std::string_view pattern, std::span<const std::string> dayNames) {
    std::string text;
    const year_month_day day = calendarDay(date);
    const int year = static_cast<int>(day.year());
    const int hour = date.hour();
    fillPattern(text, pattern, [&](char letter, size_t count) {
        const size_t digits = std::min<size_t>(count, 2);
        switch (letter) {
            case 'y':
                // One or two letters give the year within its century: 2005 is "5" or "05". Three
                // or more give it whole.
                appendNumber(text, count > 2 ? year : year % 100, count);
                return true;
            case 'M':
                appendNumber(text, static_cast<unsigned>(day.month()), digits);
                return true;
            case 'd':
                if (count < 3)
                    appendNumber(text, static_cast<unsigned>(day.day()), digits);
                else if (dayNames.size() == 7)
                    text += dayNames[static_cast<size_t>(date.dayOfWeek())];
                else
                    text += ENGLISH_DAYS[static_cast<size_t>(date.dayOfWeek())];
                return true;
            case 'H':
                appendNumber(text, hour, digits);
                return true;
            case 'h':
                // 0 and 12 both give 12, and 13 gives 1.
                appendNumber(text, (hour + 11) % 12 + 1, digits);
                return true;
            case 'm':
                appendNumber(text, date.minute(), digits);
                return true;
            case 's':
                appendNumber(text, date.second(), digits);
                return true;
            default:
                return false;
        }
    });
    return text;
}

std::string formatDate(DateTime date, std::string_view pattern, std::span<const std::string> dayNames) {
    return formatDate(date.onDevice(), pattern, dayNames);
}

std::string shortDate(WallTime date) {
    return formatDate(date, "yyyy/MM/dd");
}

// The number of letters is the least number of digits, without the limit of two that dates have. A
// span of 26 hours with "d hh" is "1 02".
std::string formatSpan(TimeSpan span, std::string_view pattern) {
    std::string text;
    fillPattern(text, pattern, [&](char letter, size_t count) {
        switch (letter) {
            case 'd':
                appendNumber(text, std::abs(span.days()), count);
                return true;
            case 'h':
                appendNumber(text, std::abs(span.hours()), count);
                return true;
            case 'm':
                appendNumber(text, std::abs(span.minutes()), count);
                return true;
            case 's':
                appendNumber(text, std::abs(span.seconds()), count);
                return true;
            default:
                return false;
        }
    });
    return text;
}

void writeDate(std::string& to, DateTime date) {
    const WallTime shown = date.onDevice();
    to += formatDate(shown, "yyyy-MM-ddTHH:mm:ss.");
    appendNumber(to, shown.ticks % TimeSpan::SECOND, 7);
    // The offset that onDevice() added, in whole minutes. For "none" it is 0, so the text ends in
    // "+00:00" and reads back as none.
    const int64_t minutes = (shown.ticks - date.ticks) / TimeSpan::MINUTE;
    // The sign is written apart, since -30 minutes has 0 whole hours and would lose it.
    to += minutes < 0 ? '-' : '+';
    appendNumber(to, std::abs(minutes) / 60, 2);
    to += ':';
    appendNumber(to, std::abs(minutes) % 60, 2);
}

}  // namespace engine
