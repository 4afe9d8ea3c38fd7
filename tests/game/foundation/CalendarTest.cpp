/*
 * Checks the bounds of weeks and months, where a week runs from Monday to Sunday at 23:59:59.
 */
#include "game/foundation/Calendar.h"

#include <gtest/gtest.h>

using engine::WallTime;
using namespace MiscUtilities;

TEST(Calendar, BoundsOfWeekAndMonth) {
    const WallTime sunday = WallTime::of(2018, 6, 3, 12);
    const WallTime monday = WallTime::of(2018, 5, 28);
    EXPECT_EQ(GetWeekStart(sunday), monday);
    EXPECT_EQ(GetWeekStart(monday), monday);
    EXPECT_EQ(engine::formatDate(GetWeekEnd(monday), "yyyy/MM/dd HH:mm:ss"), "2018/06/03 23:59:59");
    EXPECT_EQ(GetMonthStart(sunday), WallTime::of(2018, 6, 1));
    // 2024 is a leap year, and the end of December must stay in 2024.
    EXPECT_EQ(GetMonthEnd(WallTime::of(2024, 2, 10, 8)).day(), 29);
    EXPECT_EQ(GetMonthEnd(WallTime::of(2024, 12, 31, 23)).year(), 2024);
}
