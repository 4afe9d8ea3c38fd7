/*
 * Checks the repeatable SeededRandom, the GeneralRandom whose state can be saved as text, and the
 * rounding functions.
 */
#include "engine/base/Random.h"

#include <climits>
#include <cmath>
#include <gtest/gtest.h>

#include "engine/base/Rounding.h"

namespace engine {
namespace {

TEST(Random, SeededSequenceIsTheSameEverywhere) {
    SeededRandom random(0);
    for (const int expected : {72, 81, 76, 55, 20}) {
        EXPECT_EQ(random.next(0, 100), expected);
        // Draws from the general source must not disturb the seeded sequence.
        generalRandom().range(0, 100);
    }
    EXPECT_EQ(SeededRandom(-5).sample(), SeededRandom(5).sample());
    // The sign of a seed is ignored. INT_MIN has no positive counterpart in an int and counts as
    // INT_MAX.
    EXPECT_EQ(SeededRandom(INT_MIN).sample(), SeededRandom(INT_MAX).sample());
    EXPECT_EQ(random.next(3, 3), 3);
    EXPECT_THROW(random.next(5, 2), std::invalid_argument);
}

TEST(Random, GeneralSourceGoesOnFromASavedState) {
    GeneralRandom random;
    random.seed(7);
    const std::string state = random.save();
    const int first = random.range(0, 1'000'000);
    EXPECT_TRUE(random.restore(state));
    EXPECT_EQ(random.range(0, 1'000'000), first);
    EXPECT_FALSE(random.restore("{}"));
    EXPECT_EQ(random.range(4, 4), 4);
    for (int i = 0; i < 1000; ++i) {
        const int integer = random.range(-2, 2);
        // The upper bound is left out for integers but may be reached by floats.
        EXPECT_TRUE(integer >= -2 && integer < 2);
        const float number = random.range(0.5f, 1.5f);
        EXPECT_TRUE(number >= 0.5f && number <= 1.5f);
    }
}

TEST(Rounding, HalvesGoToTheEvenNeighbour) {
    EXPECT_EQ(toInt(2.5), 2);
    EXPECT_EQ(toInt(3.5), 4);
    EXPECT_EQ(toInt(-2.5), -2);
    EXPECT_EQ(toInt(2147483647.4), INT_MAX);
    // Exactly half way, the even neighbour is 2147483648, one more than an int can hold.
    EXPECT_THROW(toInt(2147483647.5), std::overflow_error);
    EXPECT_THROW(toInt(NAN), std::overflow_error);
    // 0.125 is exact in binary, so it is a true half and goes to the even 0.12.
    EXPECT_EQ(roundTo(0.125, 2), 0.12);
    // Scaled by ten digits this would overflow to infinity, so it must come back unchanged.
    EXPECT_EQ(roundTo(1e300, 10), 1e300);
}

TEST(Rounding, CutsTowardZero) {
    EXPECT_EQ(cut(-2.9), -2);
    EXPECT_EQ(cut(NAN), 0);
    // Unlike toInt, cut does not throw but stops at the nearest limit.
    EXPECT_EQ(cut(1e20), INT_MAX);
    EXPECT_EQ(cut(-1e20), INT_MIN);
}

}  // namespace
}  // namespace engine
