/*
 * Fills a vector inside the lifetime of a HeapReserve and checks that the strings survive it, and
 * that no memory area is left asking for huge pages.
 */
#include "engine/base/HeapReserve.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <string>
#include <vector>

#include "engine/base/Files.h"
#include "engine/base/Text.h"

namespace {

size_t areasThatAskForHugePages() {
    // Linux marks areas advised to use huge pages with the flag hg in smaps. Splitting gives one
    // piece more than there are marks.
    return engine::split(engine::readBytes("/proc/self/smaps").value(), " hg").size() - 1;
}

}  // namespace

TEST(HeapReserve, WhatIsBuiltInItsRoomOutlivesIt) {
    const size_t areasBefore = areasThatAskForHugePages();
    const std::string text(1000, 'x');
    std::vector<std::string> texts;
    {
        // The room is 16 MiB and the strings need about 8 MB, so they fit. It ends with the block
        // while they live on.
        const engine::HeapReserve room(16 << 20);
        texts.assign(8000, text);
    }
    EXPECT_EQ(std::ranges::count(texts, text), 8000);
    EXPECT_EQ(areasThatAskForHugePages(), areasBefore) << "a later frame may have to wait for such a page";
}
