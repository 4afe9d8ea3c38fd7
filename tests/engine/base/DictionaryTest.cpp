/*
 * Checks a map that is walked in order of insertion, through small edits and through a thousand
 * keys. Lookup, order and the iterators must still agree after entries are erased.
 */
#include "engine/base/Dictionary.h"

#include <gmock/gmock.h>
#include <memory>

namespace {

using namespace engine;

std::string keysOf(const Dictionary<std::string, int>& map) {
    std::string keys;
    for (const auto& [key, value] : map) keys += key + " ";
    return keys;
}

TEST(Dictionary, KeepsTheOrderOfInsertion) {
    Dictionary<std::string, int> map{{"20", 1}, {"3", 2}, {"7", 3}};
    // Assigning to a present key keeps its place, while erasing and adding again moves it to the
    // end: 20 3 7 becomes 3 7, then 3 7 20.
    map["3"] = 4;
    EXPECT_EQ(map.erase("20"), 1u);
    EXPECT_EQ(map.erase("20"), 0u);
    map["20"] = 5;
    EXPECT_EQ(keysOf(map), "3 7 20 ");
    EXPECT_EQ(map.at("3"), 4);
    EXPECT_EQ((--map.end())->first, "20");
    EXPECT_THROW(map.at("x"), std::out_of_range);

    Dictionary<std::string, int> copy = map;
    map.clear();
    EXPECT_EQ(keysOf(copy), "3 7 20 ");
    // Equality ignores the order, which differs here.
    EXPECT_EQ(copy, (Dictionary<std::string, int>{{"20", 5}, {"3", 4}, {"7", 3}}));
}

TEST(Dictionary, FindsEveryKeyWhileItGrowsAndShrinks) {
    Dictionary<int, std::unique_ptr<int>> map;
    int* first = nullptr;
    for (int i = 0; i < 1000; ++i) {
        // Multiples of 64 share their low six bits, which would crowd a table that picks places by
        // those bits.
        map[i * 64] = std::make_unique<int>(i);
        if (i == 0) first = map.get(0)->get();
    }
    EXPECT_EQ(map.get(0)->get(), first);
    // Erasing ends the entry's iterator, so the walk goes on from the one erase returns. Multiples
    // of 3 stay: 0 to 999 makes 334.
    for (auto entry = map.begin(); entry != map.end();)
        entry = *entry->second % 3 ? map.erase(entry) : std::next(entry);
    EXPECT_EQ(map.size(), 334u);
    for (int i = 0; i < 1000; ++i) EXPECT_EQ(map.contains(i * 64), i % 3 == 0) << i;
    int expected = 0;
    for (const auto& [key, value] : map) EXPECT_EQ(*value, std::exchange(expected, expected + 3));
}

}  // namespace
