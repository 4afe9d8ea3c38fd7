/*
 * Checks a table of random numbers that is filled from a seed and read in a circle.
 */
#include "game/foundation/RandomTable.h"

#include <gtest/gtest.h>

TEST(RandomTable, RepeatsItselfBeforeItsLastValue) {
    RandomTable table(42, 3);
    const float first = table.GetNextRandomNum();
    const float second = table.GetNextRandomNum();
    // A table of three starts again after two values.
    EXPECT_EQ(table.GetNextRandomNum(), first);
    EXPECT_EQ(table.GetNextRandomNum(), second);

    RandomTable same(42, 3);
    EXPECT_EQ(same.GetNextRandomNum(), first);
    same.OverrideIdx(1);
    // 3 is out of range and leaves the index at 1.
    same.OverrideIdx(3);
    EXPECT_EQ(same.GetNextRandomNum(), second);
    same.Regenerate();
    EXPECT_NE(same.Seed(), 42);
    EXPECT_EQ(same.Index(), 0);
}

TEST(RandomTable, OrdersBounds) {
    RandomTable table(7, 1);
    EXPECT_EQ(table.Size(), 2000);
    for (int i = 0; i < 100; ++i) {
        // Reversed bounds are put in order, and both are included.
        const int number = table.Range(5, 1);
        EXPECT_TRUE(number >= 1 && number <= 5);
    }
}
