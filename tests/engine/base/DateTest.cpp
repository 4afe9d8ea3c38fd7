/*
 * Reads, writes and shifts dates under chosen time zones. A DateTime is a moment counted in ticks,
 * a WallTime is what a clock shows, and the device's zone links the two. That zone comes from the
 * TZ variable of the whole process, so the fixture sets it before each test and removes it
 * afterwards.
 */
#include "engine/base/Date.h"

#include <ctime>
#include <gtest/gtest.h>

namespace engine {
namespace {

class DateTest : public testing::Test {
  protected:
    void SetUp() override { useZone("UTC0"); }
    void TearDown() override {
        unsetenv("TZ");
        tzset();
    }
    // Changing the variable alone isn't enough: tzset makes the C library take up the new zone.
    static void useZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
    static std::string json(DateTime date) {
        std::string text;
        writeDate(text, date);
        return text;
    }
};

TEST_F(DateTest, ReadsTheFormsOfServerAndTables) {
    // Texts without an offset count as device time, which is UTC here. The last one lies 1:30
    // behind UTC, so 13:07:09 becomes 14:37:09, and its seven decimals are 1234567 ticks of 100
    // nanoseconds.
    const std::pair<const char*, DateTime> cases[] = {
        {"2021/12/1 0:00+08:00", DateTime{637738848000000000}},
        {"2024/5/15 19:59:59", DateTime::of(2024, 5, 15, 19, 59, 59)},
        {"2024-5-15", DateTime::of(2024, 5, 15)},
        {"2024-02-29T23:30:00Z", DateTime::of(2024, 2, 29, 23, 30)},
        {"2024-03-05T13:07:09.1234567-01:30", DateTime{DateTime::of(2024, 3, 5, 14, 37, 9).ticks + 1234567}}};
    for (const auto& [text, date] : cases) EXPECT_EQ(parseDate(text), date) << text;
    // Midnight at +08:00 is 16:00 of the day before in UTC.
    EXPECT_EQ(DateTime{637738848000000000}, DateTime::of(2021, 11, 30, 16));

    for (const char* text : {"", "2024", "2024/13/1", "2023/2/29", "2024/5-15", "2024/5/15 24:00",
                             "2024/5/15 1:60", "2024/5/15 1:00 x", "2024/5/15 1:00+8h", "0000/1/1"})
        EXPECT_FALSE(parseDate(text)) << text;
}

TEST_F(DateTest, KeepsDatesThroughJson) {
    // POSIX zones count westward, so CST-8 lies eight hours east and is written +08:00.
    useZone("CST-8");
    const DateTime date = DateTime::of(2024, 3, 5, 13, 7, 9) + TimeSpan{1234567};
    EXPECT_EQ(json(date), "2024-03-05T13:07:09.1234567+08:00");
    for (const char* zone : {"CST-8", "EST5EDT,M3.2.0,M11.1.0", "UTC0"}) {
        useZone(zone);
        // The earliest and latest dates are included because shifting them by a zone's offset
        // could lead out of range.
        for (const DateTime kept : {date, DateTime::of(2024, 7, 1), DateTime::min(), DateTime::max()})
            EXPECT_EQ(parseDate(json(kept)), kept) << json(kept) << " in " << zone;
    }
}

TEST_F(DateTest, GoesByMomentsWhenTheClockChanges) {
    // M3.2.0 means the second Sunday of March, and week 5 the last one of a month. The /3 moves
    // the change from the usual 2:00 to 3:00.
    const char *newYork = "EST5EDT,M3.2.0,M11.1.0", *auckland = "NZST-12NZDT,M9.5.0,M4.1.0/3";
    // A time skipped in spring moves on by the hour, so 2:30 shows as 3:30. A time that comes
    // twice in autumn means the first one: 1:45 at -04:00 plus half an hour is 1:15 at -05:00.
    const struct {
        const char* zone;
        WallTime shown;
        const char *text, *halfAnHourLater;
    } cases[] = {
        {newYork, WallTime::of(2027, 3, 14, 1, 45), "3/14 01:45", "2027-03-14T03:15:00.0000000-04:00"},
        {newYork, WallTime::of(2027, 3, 14, 2, 30), "3/14 03:30", "2027-03-14T04:00:00.0000000-04:00"},
        {newYork, WallTime::of(2027, 11, 7, 1, 45), "11/7 01:45", "2027-11-07T01:15:00.0000000-05:00"},
        {newYork, WallTime::of(2027, 11, 7, 2, 15), "11/7 02:15", "2027-11-07T02:45:00.0000000-05:00"},
        {auckland, WallTime::of(2027, 9, 26, 2, 15), "9/26 03:15", "2027-09-26T03:45:00.0000000+13:00"},
        {auckland, WallTime::of(2027, 4, 4, 2, 45), "4/4 02:45", "2027-04-04T02:15:00.0000000+12:00"}};
    for (const auto& one : cases) {
        useZone(one.zone);
        const DateTime date = DateTime::of(one.shown), later = date.addSeconds(1800);
        EXPECT_EQ(formatDate(date, "M/d HH:mm"), one.text);
        EXPECT_EQ(json(later), one.halfAnHourLater);
        EXPECT_EQ(parseDate(json(later)), later) << json(later);
    }
}

TEST_F(DateTest, FollowsPatterns) {
    const DateTime date = DateTime::of(2024, 3, 5, 0, 7, 9);
    // Shortly after midnight H gives 0 but h gives 12, and quoted letters are copied as they are.
    EXPECT_EQ(formatDate(date, "yyyy yy M/d MM-dd H:m:s HH hh h 'at' ddd"),
              "2024 24 3/5 03-05 0:7:9 00 12 12 at Tue");
    EXPECT_EQ(formatDate(date, "M/y HH:mm:ss"), "3/24 00:07:09");
    // The names begin with Sunday, as dayOfWeek counts from 0, so Tuesday takes the third.
    const std::string names[] = {"日", "一", "二", "三", "四", "五", "六"};
    EXPECT_EQ(formatDate(date, "ddd", names), "二");
    EXPECT_EQ(shortDate(date.onDevice()), "2024/03/05");
    // hh shows the hours left after whole days: 49.5 hours are 2 days and 1:30.
    EXPECT_EQ(formatSpan(TimeSpan::fromHours(49.5), "d'd 'hh':'mm"), "2d 01:30");
}

TEST_F(DateTest, StaysWithinItsBounds) {
    // Sums beyond the bounds stop there instead of overflowing.
    EXPECT_EQ(DateTime::max() + TimeSpan::fromDays(1), DateTime::max());
    EXPECT_EQ(DateTime::min() - TimeSpan::fromDays(1), DateTime::min());
    // February has no 31st, so the day falls back to the month's last.
    EXPECT_EQ(WallTime::of(2024, 1, 31).addMonths(1), WallTime::of(2024, 2, 29));
    EXPECT_EQ(DateTime::fromUnixSeconds(0), DateTime{DateTime::UNIX_START});
    EXPECT_EQ(DateTime::of(2024, 3, 5).unixSeconds(), 1709596800);
    EXPECT_EQ(WallTime::of(2024, 3, 3).dayOfWeek(), 0);
}

}  // namespace
}  // namespace engine
