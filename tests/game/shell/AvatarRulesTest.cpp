/*
 * Checks that stepping through avatar parts wraps at both ends and that February has 28 days.
 */
#include "game/shell/avatar/AvatarRules.h"

#include <gtest/gtest.h>

#include "game/foundation/ProjectConfig.h"

TEST(AvatarRules, PartsGoRoundAtBothEnds) {
    // An id outside the parts, here 9, enters at an end: 1 going forward, 5 going back.
    const struct {
        int id, step, expected;
    } cases[] = {{2, 1, 3}, {5, 1, 1}, {1, -1, 5}, {9, 1, 1}, {9, -1, 5}};
    for (const auto& [id, step, expected] : cases)
        EXPECT_EQ(AvatarRules::StepPart(ProjectConfig::CHAR_FACE, 1, id, step), expected)
            << id << " " << step;
}

TEST(AvatarRules, MonthsHaveTheirDaysWithoutTheLeapDay) {
    int month = 0;
    for (const int days : {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31})
        EXPECT_EQ(AvatarRules::DaysInMonth(++month), days) << month;
}
