/*
 * Checks how touch and key events become the state that a frame reads. The tests feed in events,
 * call beginFrame() and read touches, anyDown or backReleased as they stand for that frame. When a
 * touch begins and ends between two frames, its later events are held back for the following ones.
 */
#include "engine/scene/PlayerInput.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

auto phase(TouchPhase expected) {
    return testing::Field("phase", &Touch::phase, expected);
}

}  // namespace

TEST(PlayerInput, TapWithinOneFrameIsSeenToBeginAndToEnd) {
    PlayerInput input;
    input.touchBegins({10, 20});
    input.touchMoves({12, 20});
    input.touchEnds({14, 20});
    // Comes before the first touch was seen to end, so it waits until the third frame.
    input.touchBegins({50, 50});

    input.beginFrame();
    EXPECT_TRUE(input.anyDown);
    EXPECT_THAT(input.touches, ElementsAre(phase(TouchPhase::Began)));
    EXPECT_EQ(input.touch(0)->position, glm::vec2(10, 20));

    input.beginFrame();
    EXPECT_FALSE(input.anyDown);
    EXPECT_THAT(input.touches, ElementsAre(phase(TouchPhase::Ended)));
    // From 10 to 14: the move held back in the first frame is added to that of the end.
    EXPECT_EQ(input.touch(0)->moved, glm::vec2(4, 0));

    input.beginFrame();
    EXPECT_THAT(input.touches, ElementsAre(phase(TouchPhase::Began)));
    EXPECT_EQ(input.touch(0)->position, glm::vec2(50, 50));
}

TEST(PlayerInput, MovesOfOneFrameAddUp) {
    PlayerInput input;
    input.touchBegins({0, 0}, 3);
    input.beginFrame();
    input.touchMoves({5, 0}, 3);
    input.touchMoves({5, 7}, 3);
    input.touchMoves({9, 9}, 4);  // no such touch

    input.beginFrame();
    EXPECT_THAT(input.touches, ElementsAre(phase(TouchPhase::Moved)));
    // 5 along x and then 7 along y, counted from the place in the frame before; the touch with id
    // 4 adds nothing.
    EXPECT_EQ(input.touch(3)->moved, glm::vec2(5, 7));
    input.beginFrame();
    EXPECT_THAT(input.touches, ElementsAre(phase(TouchPhase::Stationary)));
}

TEST(PlayerInput, CancellingEndsEveryTouchWhereItIs) {
    PlayerInput input;
    input.touchBegins({1, 1}, 1);
    input.beginFrame();
    input.touchBegins({2, 2}, 2);
    // Touch 2 has not been seen to begin yet, so it shows Began first and Cancelled a frame later.
    input.cancelTouches();

    input.beginFrame();
    EXPECT_THAT(input.touches, ElementsAre(phase(TouchPhase::Cancelled), phase(TouchPhase::Began)));
    input.beginFrame();
    EXPECT_THAT(input.touches, ElementsAre(phase(TouchPhase::Cancelled)));
    input.beginFrame();
    EXPECT_TRUE(input.touches.empty());
}

TEST(PlayerInput, BackKeyCountsWhenReleased) {
    PlayerInput input;
    input.keyGoesDown(Key::Back);
    input.beginFrame();
    EXPECT_TRUE(input.anyDown);
    EXPECT_FALSE(input.backReleased);
    input.keyGoesUp(Key::Back);
    input.beginFrame();
    EXPECT_FALSE(input.anyDown);
    EXPECT_TRUE(input.backReleased);
    input.beginFrame();
    EXPECT_FALSE(input.backReleased);
}
