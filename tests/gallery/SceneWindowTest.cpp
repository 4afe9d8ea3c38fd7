/*
 * Opens three of the developers' scenes off screen one after another, lets each run live for a
 * moment, and checks that game time moves on and that the picture has many colours.
 */
#include "tests/stage/SceneWindow.h"

#include <gtest/gtest.h>
#include <set>
#include <thread>

#include "engine/draw/Image.h"
#include "tests/engine/draw/OffScreen.h"

namespace {

// Counts distinct bit patterns of pixels, so a screen filled with one colour gives 1.
size_t coloursOnScreen() {
    const engine::Image screen = engine::captureScreen();
    std::set<uint32_t> colours;
    for (int y = 0; y < screen.size.y; ++y)
        for (int x = 0; x < screen.size.x; ++x) colours.insert(std::bit_cast<uint32_t>(screen.at(x, y)));
    return colours.size();
}

TEST(SceneWindowTest, DevelopersScenesShowSomethingAndLive) {
    // Keeps the graphics driver loaded: what it holds till the end would count as lost without it.
    engine::drawOffScreen({1, 1});
    for (const char* name : {"gallery", "resources", "pawns"}) {
        const SceneWindow window(name, engine::Window::Kind::OffScreen);
        const double start = engine::time().gameTime;
        // Both conditions must be met: ten frames and 0.1 s of game time. Since a stopped clock
        // would loop forever, the limit of 1000 frames ends it.
        for (int frames = 0; frames < 10 || engine::time().gameTime < start + 0.1; ++frames) {
            ASSERT_LT(frames, 1000) << name << ": game time stands still";
            engine::Runtime::current().stepLive();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_GT(coloursOnScreen(), 100u) << name;
    }
}

}  // namespace
