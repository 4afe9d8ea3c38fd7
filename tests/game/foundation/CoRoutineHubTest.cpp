/*
 * Checks that the hub is one shared object, made on demand, and that a new one takes its place
 * once the old is destroyed.
 */
#include "game/foundation/CoRoutineHub.h"

#include <gtest/gtest.h>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

TEST(CoRoutineHub, IsMadeOnceAndAgainAfterItsEnd) {
    engine::Runtime runtime;
    CoRoutineHub* hub = CoRoutineHub::GetInstance();
    EXPECT_EQ(CoRoutineHub::GetInstance(), hub);
    EXPECT_TRUE(hub->IsRunning());

    hub->object()->destroy();
    CoRoutineHub* next = CoRoutineHub::GetInstance();
    EXPECT_NE(next, hub);
    EXPECT_EQ(next->object()->name, "CoRoutineHub");
}
