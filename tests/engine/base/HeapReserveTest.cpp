#include "engine/base/HeapReserve.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <string>
#include <vector>

TEST(HeapReserve, WhatIsBuiltInItsRoomOutlivesIt) {
    const std::string text(1000, 'x');
    std::vector<std::string> texts;
    {
        const engine::HeapReserve room(16 << 20);
        texts.assign(8000, text);
    }
    EXPECT_EQ(std::ranges::count(texts, text), 8000);
}
