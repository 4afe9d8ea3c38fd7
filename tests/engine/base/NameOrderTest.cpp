/*
 * Checks the order that compareNames gives to names and the behaviour of stableMergeSort, both
 * with a proper order and with a comparison that contradicts itself.
 */
#include "engine/base/NameOrder.h"

#include <gtest/gtest.h>
#include <string>

#include "engine/base/Number.h"

namespace engine {
namespace {

using Names = std::vector<std::string>;

TEST(NameOrder, PutsHeadersBeforeTheirRows) {
    Names names = {"004_000000_000", "013_000077_-001", "004_000000_0_QUEST", "001_000005_012"};
    stableMergeSort(names, NameLess());
    EXPECT_EQ(names, (Names{"001_000005_012", "004_000000_0_QUEST", "004_000000_000", "013_000077_-001"}));

    // The underscore comes before digits and capitals, although its ASCII code 95 is above those
    // of 0 and R, 48 and 82. Only the hyphen here comes before it.
    const std::pair<std::string, std::string> pairs[] = {{"criRate_5", "criRateReduce_5"},
                                                         {"000123_000001", "??????_000001"},
                                                         {"a", "ab"},
                                                         {"a-", "a_"},
                                                         {"Z", "漢"}};
    for (const auto& [first, second] : pairs) {
        EXPECT_LT(compareNames(first, second), 0) << first << second;
        EXPECT_GT(compareNames(second, first), 0) << first << second;
    }
    EXPECT_EQ(compareNames("12345678_a", "12345678_a"), 0);
}

TEST(NameOrder, SortsStably) {
    std::vector<std::pair<int, int>> items;
    // 7919 ends in 9, so the keys run 0, 9, 8 and so on, each a hundred times. The second number
    // is the original position, so sorting whole pairs gives exactly what a stable sort must.
    for (int i = 0; i < 1000; ++i) items.emplace_back(i * 7919 % 10, i);
    std::vector<std::pair<int, int>> expected = items;
    std::sort(expected.begin(), expected.end());
    stableMergeSort(items, [](const auto& a, const auto& b) { return a.first < b.first; });
    EXPECT_EQ(items, expected);
}

TEST(NameOrder, BearsAnOrderThatIsNone) {
    // This order runs in a circle: 9 is below 10 as a number, 10 below 1a as text, and 1a below 9
    // as text. std::sort has undefined behaviour with it; here the result need only hold the same
    // names.
    const auto less = [](const std::string& a, const std::string& b) {
        const auto numberA = parseInt(a);
        const auto numberB = parseInt(b);
        return numberA && numberB ? *numberA < *numberB : a < b;
    };
    Names names;
    for (int i = 0; i < 100; ++i) names.insert(names.end(), {"9", "10", "1a"});
    Names sorted = names;
    stableMergeSort(sorted, less);
    EXPECT_TRUE(std::is_permutation(sorted.begin(), sorted.end(), names.begin(), names.end()));
}

}  // namespace
}  // namespace engine
