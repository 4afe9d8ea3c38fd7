/*
 * Presses, holds and swipes on one widget that carries a long-press and a swipe detector, and
 * compares the events that come out. Hold plays a whole touch and returns the notes it caused. The
 * witness component writes those notes, partly from events wired in the template and partly
 * through methods that no template event names.
 */
#include "game/ui/effects/gestures/LongPressDetector.h"
#include "game/ui/effects/gestures/SwipeDetector.h"
#include "tests/game/ui/effects/EffectsTest.h"

using namespace engine;

class GestureWitness : public Component {
  public:
    void Note(std::string what) { SceneTest::notes.push_back(what); }
    void OnLongPress() { Note("long"); }
    void OnSlideLeft() { Note("left"); }
    void OnSlideRight() { Note("right"); }

    FIELDS(GestureWitness, Component)
    ACTIONS(Note, OnLongPress, OnSlideLeft, OnSlideRight)
};

namespace {

struct GesturesTest : EffectsTest {
    LongPressDetector* detector = show<LongPressDetector>(R"({
        "Widget": {"width": 400, "height": 400}, "BoxCollider": {}, "GestureWitness": {}, "SwipeDetector": {},
        "LongPressDetector": {"buttonID": "Slot_2", "clickEvent": [["", "GestureWitness.Note", "click"]],
                              "keepPressEvent": [["", "GestureWitness.Note", "keep"]],
                              "longPressReleaseEvent": [["", "GestureWitness.Note", "release"]]}})");

    // The finger is down for 0.01 s longer than seconds, as one frame passes before the move. The
    // closing half second catches events that come after the release.
    std::vector<std::string> Hold(double seconds, glm::vec2 way = {0, 0}) {
        wait(0.01);
        input().touchBegins(pixel({0, 0}));
        wait(0.01);
        if (way != glm::vec2(0)) input().touchMoves(pixel(way));
        wait(seconds);
        input().touchEnds(pixel(way));
        wait(0.5);
        return takeNotes();
    }
};

TEST_F(GesturesTest, APressIsAClickOrALongPressOrNeither) {
    // The limit lies between 0.34 s and 0.37 s of touch. A finger that moves by 75, to (45, 60),
    // gets neither event even after 0.5 s.
    EXPECT_THAT(Hold(0.33), ElementsAre("click"));
    EXPECT_THAT(Hold(0.36), ElementsAre("long", "release"));
    EXPECT_TRUE(detector->isLongRelease);
    EXPECT_THAT(Hold(0.5, {45, 60}), IsEmpty());
    detector->noDelay = true;
    EXPECT_THAT(Hold(0), ElementsAre("long", "release"));
    EXPECT_THAT(Hold(0.15), ElementsAre("long", "keep", "release"));
}

TEST_F(GesturesTest, RepeatsComeFasterAfterASecond) {
    detector->noDelay = true;
    // One keep per 0.1 s gives 9. Over two seconds the first brings about 10 and the second about
    // 20.
    EXPECT_EQ(std::ranges::count(Hold(0.95), "keep"), 9);
    EXPECT_NEAR(std::ranges::count(Hold(2), "keep"), 30, 1);
}

TEST_F(GesturesTest, HidingCancelsTheLongPressAndLeavesTheRegistry) {
    EXPECT_THAT(LongPressDetector::eventLongPress, ElementsAre(detector));
    press({0, 0});
    shown->setActive(false);
    wait(1);
    EXPECT_THAT(notes, IsEmpty());
    EXPECT_THAT(LongPressDetector::eventLongPress, IsEmpty());
}

TEST_F(GesturesTest, TheTutorialMayRefuseBoth) {
    uiHooks.clickGate = [](Component&, const std::string& id) { return id != "Slot_2"; };
    EXPECT_THAT(Hold(0.1), IsEmpty());
    EXPECT_THAT(Hold(1), IsEmpty());
}

TEST_F(GesturesTest, ASwipeNeedsItsWholeDistance) {
    // 49 is too far for a click and too short for a swipe. Only the sideways part counts, so a
    // vertical 150 does not stop -50 from being a left swipe.
    EXPECT_THAT(Hold(0.1, {49, 0}), IsEmpty());
    EXPECT_THAT(Hold(0.1, {50, 0}), ElementsAre("right"));
    EXPECT_THAT(Hold(0.1, {-50, 150}), ElementsAre("left"));
}

}  // namespace
