/*
 * Checks how a span of dates, weekdays, hours and a duration is judged, measured and put into
 * text, against a clock the test holds still. SetUp pins the C library's zone and fills the global
 * foundationHooks, so setting now or swapping a hook changes what later calls see. TearDown must
 * undo both, since zone and hooks outlive the fixture and one hook holds its address.
 */
#include "game/foundation/TimePeriod.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

#include "game/foundation/FoundationHooks.h"

using engine::DateTime;
using engine::TimeSpan;

// A device on the calendar of the game's dates, at 10:00 on a Wednesday; captions show their key and
// argument.
class TimePeriodTest : public testing::Test {
  protected:
    void SetUp() override {
        // POSIX zone strings count westward, so CST-8 is eight hours ahead of UTC; tzset makes the
        // C library take it up.
        setenv("TZ", "CST-8", 1);
        tzset();
        now = DateTime::of(2024, 5, 15, 10);
        foundationHooks.serverTime = [this] { return now; };
        foundationHooks.caption = [](const std::string& key) { return key + " {0}"; };
    }
    void TearDown() override {
        foundationHooks = {};
        unsetenv("TZ");
        tzset();
    }

    std::string rest(const TimePeriod& period, int expectedType) const {
        int type = -1;
        const std::string text = period.GetTC_RestTime(type);
        EXPECT_EQ(type, expectedType);
        return text;
    }

    DateTime now;
};

TEST_F(TimePeriodTest, TellsWhatIsLeft) {
    EXPECT_EQ(rest({"", "", {}, 8, 20, 0}, TimePeriod::ThisCycle), "ui_passed_hours 9");
    // From Wednesday 10:00 to the midnight that ends Sunday it is 4 days and 14 hours, and the
    // text has whole days only.
    EXPECT_EQ(rest({"", "", {3}, 0, 24, 0}, TimePeriod::ThisCycle), "ui_passed_days 4");
    EXPECT_EQ(rest({}, TimePeriod::NoLimit), "ui_passed_noLimit {0}");
    EXPECT_EQ(rest({"2024/5/1", "2024/5/15 11:30", 0}, TimePeriod::Remaining), "ui_passed_hours 1");
    EXPECT_EQ(rest({"2024/5/1", "2024/5/15 9:00", 0}, TimePeriod::Expired), "ui_passed_expired {0}");
}

TEST_F(TimePeriodTest, ChecksDatesWeekdaysAndHours) {
    // The end hour is outside the window: 21:59 passes, 22:00 fails. The 17th is a Friday, not in
    // {3, 4}, and passes once the second argument is true; the dates still count then.
    const TimePeriod evening("2021/12/1 0:00+08:00", "2030/1/1 0:00+08:00", {3, 4}, 20, 22, 0);
    EXPECT_TRUE(evening.IsInTime(DateTime::of(2024, 5, 15, 21, 59)));
    EXPECT_FALSE(evening.IsInTime(DateTime::of(2024, 5, 15, 22)));
    EXPECT_FALSE(evening.IsInTime(DateTime::of(2024, 5, 17, 21)));
    EXPECT_TRUE(evening.IsInTime(DateTime::of(2024, 5, 17, 21), true));
    EXPECT_FALSE(
        evening.IsInTime(DateTime::of(2021, 12, 1), true));  // a begin has not arrived at its own moment
    EXPECT_FALSE(evening.IsInTime(DateTime::of(2030, 1, 2), true));

    const TimePeriod unchanged("", "", {}, 24, 0, -5);
    EXPECT_EQ(unchanged.hourBegin, 0);
    EXPECT_EQ(unchanged.hourEnd, 24);
    EXPECT_FALSE(unchanged.HasEndDate());
    EXPECT_FALSE(unchanged.IsExpiredTime(DateTime::max()));
}

TEST_F(TimePeriodTest, KeepsTheHoursAndWeekdaysOfTheGamesZoneOnADeviceFarAway) {
    setenv("TZ", "EST5", 1);  // at 21:00 on Tuesday
    tzset();
    foundationHooks.inGamesZone = [](DateTime time) { return time.inZone(8); };
    now = *engine::parseDate("2024/5/15 10:00+08:00");
    // Read in the device's zone, this moment would be outside 8 to 20 and on weekday 2, so the
    // checks need the inGamesZone hook.
    const TimePeriod day("", "", {}, 8, 20, 0), wednesdays("", "", {3}, 0, 24, 0);
    EXPECT_TRUE(day.IsInTime(now));
    EXPECT_EQ(rest(day, TimePeriod::ThisCycle), "ui_passed_hours 9");
    EXPECT_TRUE(wednesdays.IsInTime(now));
    EXPECT_EQ(rest(wednesdays, TimePeriod::ThisCycle), "ui_passed_days 4");
}

TEST_F(TimePeriodTest, CountsADurationFromTheBegin) {
    const TimePeriod hour("2024/5/15 9:30", "2024/6/1", 3600);
    EXPECT_EQ(hour.GetEndTime(), DateTime::of(2024, 5, 15, 10, 30));
    EXPECT_EQ(hour.GetRestTime(), 30 * TimeSpan::MINUTE);
    // Without an end date the duration gives no rest time, and without a begin it has nothing to
    // count from.
    EXPECT_EQ(TimePeriod("2024/5/15 9:30", "", 3600).GetRestTime(), 0);
    EXPECT_EQ(TimePeriod("", "", 3600).GetEndTime(), DateTime::max());
}

TEST_F(TimePeriodTest, ShowsDates) {
    const TimePeriod period("2024/5/1", "2024/6/2 5:00", 0);
    EXPECT_EQ(period.GetTC_DateBegin("{0:M/d}"), "5/1");
    EXPECT_EQ(period.GetTC_DateEnd("{0:M/d ddd}", 0), "6/2 ui_weekly_0 {0}");
    // This end lies 400 days after now.
    EXPECT_EQ(TimePeriod("", "2025/6/19", 0).GetTC_DateEnd("", 0), "ui_time_dateEnd_tooLong {0}");
    EXPECT_EQ(TimePeriod().GetTC_DateEnd("", 2), "ui_time_dateEnd_empty_2 {0}");
    EXPECT_EQ(TimePeriod::GetTimeFormat("", now), "2024/5/15");
}

TEST_F(TimePeriodTest, ShowsSpans) {
    foundationHooks.caption = [](const std::string& key) { return key.substr(key.rfind('_') + 1) + " "; };
    // A year counts as 365 days, so 366 days are one year and one day; the zero minutes are left
    // out.
    const int64_t span = 366 * TimeSpan::DAY + 2 * TimeSpan::HOUR + 5 * TimeSpan::SECOND;
    EXPECT_EQ(TimePeriod::GetTimePassed(span, true), "1years 1days 2hours 5seconds ");
    EXPECT_EQ(TimePeriod::GetTimePassed(365 * TimeSpan::DAY, true), "1years ");
    EXPECT_EQ(TimePeriod::GetTimePassed(span, false), "year ");
    EXPECT_EQ(TimePeriod::GetTimePassed(59 * TimeSpan::SECOND, false), "notEnoughMins ");
}
