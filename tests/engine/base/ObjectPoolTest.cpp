/*
 * Checks that ObjectPool reuses idle items, keeps a limited number of them and refuses one given
 * back twice. The items are numbers in the order of their creation.
 */
#include "engine/base/ObjectPool.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(ObjectPool, keepsAsManyIdleItemsAsItMay) {
    int created = 0, destroyed = 0, out = 0;
    ObjectPool<int> pool({.create = [&] { return ++created; },
                          .take = [&](int) { ++out; },
                          .giveBack = [&](int) { --out; },
                          .destroy = [&](int) { ++destroyed; }},
                         10, 20);
    for (int i = 0; i < 25; ++i) pool.take();
    EXPECT_EQ(created, 25);
    EXPECT_EQ(out, 25);
    // Items 1 to 20 fill the pool and 21 to 25 are destroyed, so 20 is the last one kept and the
    // first one out.
    for (int item = 1; item <= 25; ++item) pool.giveBack(item);
    EXPECT_EQ(pool.idleCount(), 20u);
    EXPECT_EQ(destroyed, 5);

    EXPECT_EQ(pool.take(), 20);
    pool.giveBack(20);
    EXPECT_THROW(pool.giveBack(20), std::logic_error);
    EXPECT_EQ(out, 0);

    pool.clear();
    // The 5 from before and the 20 idle ones.
    EXPECT_EQ(destroyed, 25);
    EXPECT_EQ(pool.take(), 26);
}

}  // namespace
}  // namespace engine
