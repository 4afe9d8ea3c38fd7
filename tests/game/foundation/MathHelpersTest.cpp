/*
 * Checks small number and colour helpers at their edges.
 */
#include "game/foundation/MathHelpers.h"

#include <gtest/gtest.h>

using namespace MiscUtilities;

TEST(MathHelpers, NumbersAreWrappedAndSnapped) {
    EXPECT_EQ(WrapDegree(540), 180);
    EXPECT_EQ(WrapDegree(-90), -90);
    // 190 - 360 = -170.
    EXPECT_EQ(WrapDegree(190), -170);
    // -7 + 2 * 5 = 3, not the negative remainder.
    EXPECT_EQ(WrapInt(-7, 5, 0), 3);
    EXPECT_EQ(WrapInt(5, 5, 0), 0);
    EXPECT_EQ(WrapInt(5, 9, 2), 0);
    EXPECT_EQ(SnapToStep(0.25f, 0, 1, 2), 0);
    EXPECT_EQ(SnapToStep(0.75f, 0, 1, 2), 1);
    EXPECT_EQ(AbsMax(-3, 3), -3);
    EXPECT_EQ(AbsMin(-3, 3), 3);
}

TEST(MathHelpers, ColoursAsHexadecimalDigits) {
    EXPECT_EQ(ToRGBHex({1, 0, 0, 1}), "FF0000");
    // 0.04 * 255 is about 10, or 0A; 2 and -1 are clamped, and alpha is left out.
    EXPECT_EQ(ToRGBHex({0.04f, 2, -1, 0}), "0AFF00");
}
