/*
 * Steps a fade from clear to full red and reads a pixel after each frame.
 */
#include "game/foundation/ScreenFade.h"

#include <gtest/gtest.h>

#include "engine/scene/Object.h"
#include "tests/engine/draw/OffScreen.h"

TEST(ScreenFade, IsPaintedOverEachFrameAndGoneAtItsEnd) {
    struct Host : engine::Component {};
    engine::OffScreen screen;
    engine::time().setRealTime(0);
    bool hasEnded = false;
    engine::createObject("Host")->add<Host>()->start(
        MiscUtilities::Fade(0.35f, {1, 0, 0, 0}, {1, 0, 0, 1}, [&] { hasEnded = true; }));
    // 102 and 204 are 0.4 and 0.8 of 255. The fourth frame is bare again, and the callback may not
    // come before it.
    for (const int red : {0, 102, 204, 0}) {
        EXPECT_FALSE(hasEnded);
        screen.runtime.step(0.1);
        EXPECT_NEAR(engine::captureScreen().at(5, 5).r, red, 1);
    }
    EXPECT_TRUE(hasEnded);
}
