/*
 * Pins the battle's random draws, its shuffle and its sort to fixed results. The draws share one
 * seeded state with a cursor, so InitRandomSeed has to come before them. The sort tests need no
 * such preparation.
 */
#include "game/foundation/BattleFormula.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <numeric>
#include <random>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "game/foundation/BattleSort.h"

using namespace BattleFormula;

TEST(BattleFormula, DrawsTheSameForOneSeed) {
    InitRandomSeed(0);
    for (const int expected : {72, 81, 76, 55, 20}) {
        EXPECT_EQ(RandomRange_int(0, 100), expected);
        // A draw from the general generator in between must not shift the battle's own sequence.
        engine::generalRandom().range(0, 100);
    }
    EXPECT_EQ(randomTableCursor, 5);

    InitRandomSeed(0);
    EXPECT_EQ(RandomRange_int(3, 3), 3);  // takes a sample all the same
    // 81 is the second value of seed 0, so the equal bounds above did use up the first. Reversed
    // bounds give the same number as (0, 100).
    EXPECT_EQ(RandomRange_int(100, 0), 81);

    InitRandomSeed(9);
    const double forward = RandomRange_double(0, 1);
    InitRandomSeed(9);
    EXPECT_EQ(RandomRange_double(1, 0), forward);
}

TEST(BattleFormula, ShufflesWithOneSampleLessThanItems) {
    engine::SeededRandom expected(5);
    // Four items take three samples, so the draw after the shuffle must match this generator's
    // fourth.
    for (int i = 0; i < 3; ++i) expected.sample();

    InitRandomSeed(5);
    std::vector<int> items = {1, 2, 3, 4};
    Shuffle(items);
    EXPECT_EQ(RandomRange_double(0, 1), expected.next());
    EXPECT_TRUE(std::is_permutation(items.begin(), items.end(), std::vector{1, 2, 3, 4}.begin()));
}

TEST(BattleSort, LeavesEqualEntriesWhereItsStepsPutThem) {
    const auto byLetter = [](const std::string& a, const std::string& b) { return a[0] - b[0]; };
    std::vector<std::string> three = {"b1", "b2", "a"};
    battleSort(three, byLetter);
    // The sort is not stable: b1 ends up behind b2, as if first and last had been swapped.
    EXPECT_EQ(three, (std::vector<std::string>{"a", "b2", "b1"}));

    std::vector<std::string> five = {"b1", "c", "b2", "a", "b3"};
    battleSort(five, byLetter);
    EXPECT_EQ(five, (std::vector<std::string>{"a", "b1", "b2", "b3", "c"}));
}

TEST(BattleSort, SortsLongLists) {
    std::mt19937 random(1);
    for (const int count : {17, 100, 5000}) {
        std::vector<int> shuffled(count);
        std::iota(shuffled.begin(), shuffled.end(), 0);
        std::vector<int> organPipe = shuffled;
        // Rises and falls again: 17 items give 0 to 8, then 8 down to 1.
        for (int& item : organPipe) item = std::min(item, count - item);
        std::shuffle(shuffled.begin(), shuffled.end(), random);
        for (std::vector<int> list : {shuffled, organPipe, std::vector<int>(count, 7)}) {
            battleSort(list, [](int a, int b) { return a - b; });
            EXPECT_TRUE(std::is_sorted(list.begin(), list.end())) << count;
        }
    }
}
