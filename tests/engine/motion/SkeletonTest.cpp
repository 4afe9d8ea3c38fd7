/*
 * Plays the doll's animations on numbered tracks and checks both the notes that its events leave
 * and where its bones end up. The state advances time and raises the events, and the pose holds
 * the result. Most tests step the scene; one advances the state directly to get a single long
 * frame.
 */
#include "tests/engine/motion/MotionFiles.h"

namespace engine {
namespace {

class SkeletonTest : public MotionFiles {
  public:
    SkeletonTest() {
        state.started += [](TrackEntry&) { notes.push_back("start"); };
        state.completed += [](TrackEntry&) { notes.push_back("complete"); };
        state.ended += [](TrackEntry&) { notes.push_back("end"); };
        state.event += [](TrackEntry&, const SkeletonEvent& event) { notes.push_back(event.name); };
    }

    // The base class has made the skeleton by the time these references are bound. Bone 1 is the
    // arm and bone 2 the tail, in the order of the file.
    AnimationState& state = *skeleton->state();
    SkeletonPose& pose = *skeleton->pose();
    const glm::vec2& arm = pose.bones[1].origin;
};

TEST_F(SkeletonTest, entriesStartCompleteAndEnd) {
    state.setAnimation(0, "idle", true);
    // One second passes the end of the 0.4 s loop twice, at 0.4 and 0.8 s. The failed call below
    // changes nothing and leaves no note.
    steps(10);
    EXPECT_THROW(state.setAnimation(0, "unknown", false), std::invalid_argument);
    state.setAnimation(0, "turn", false);
    EXPECT_THAT(takeNotes(), ElementsAre("start", "complete", "complete", "end", "start"));
    // An animation that does not loop completes once, however long it stays, and ends when its
    // track is cleared.
    steps(25);
    state.clearTracks();
    EXPECT_THAT(takeNotes(), ElementsAre("complete", "end"));
}

TEST_F(SkeletonTest, aLongFrameLosesNoEventAndHandlersMayPlaySomethingElse) {
    state.setAnimation(0, "cast", true);
    // The frame crosses the end at 1 s, so the event at time 0 comes again for the second round.
    state.advance(1.1);
    EXPECT_THAT(takeNotes(), ElementsAre("start", "FX_ON", "fx_offx", "fx_off", "complete", "FX_ON"));
    // This handler runs after the one that takes the note. The rest of the five seconds must not
    // bring further events of the animation it replaced.
    state.event += [&](TrackEntry&, const SkeletonEvent&) { state.setAnimation(0, "idle", true); };
    state.advance(5);
    EXPECT_THAT(takeNotes(), ElementsAre("fx_offx", "end", "start"));
}

TEST_F(SkeletonTest, tracksCoverLowerOnesAndMix) {
    state.setAnimation(0, "idle", true);
    state.setAnimation(1, "blink", true)->alpha = 0.5f;
    steps(1);
    // The upper track covers the lower by half: 14 + 0.5 * (30 - 14) = 22.
    EXPECT_FLOAT_EQ(arm.x, 22);
    EXPECT_EQ(widthIn(0), 0);
    state.clearTrack(1);
    state.setMix("idle", "blink", 0.4f);
    state.setAnimation(0, "blink", true);
    steps(1);
    // A quarter of the 0.4 s mix is over: 14 + 0.25 * 16 = 18.
    EXPECT_NEAR(arm.x, 18, 1e-3);
    steps(4);
    state.setEmptyAnimation(0, 0.2f);
    steps(1);
    // Half of the way from 30 back to the resting 10. At the end of the mix the face shows its
    // default sprite again.
    EXPECT_NEAR(arm.x, 20, 1e-3);
    steps(2);
    EXPECT_FLOAT_EQ(arm.x, 10);
    EXPECT_EQ(widthIn(0), 2);
}

TEST_F(SkeletonTest, bonesFollowTheirParentsSomeWithALag) {
    time().setTimeScale(0);
    skeleton->setAnimation("turn");
    steps(2);
    EXPECT_FLOAT_EQ(arm.x, 10);
    skeleton->usesRealTime = true;
    steps(2);
    EXPECT_NEAR(arm.y, 10, 1e-3);
    // Its parent has turned by 90 degrees, where this would be 0; the tail is still behind.
    // Without lag it follows at once.
    EXPECT_GT(pose.bones[2].right.x, 0.1);
    pose.setLagMix(0);
    skeleton->apply();
    EXPECT_NEAR(pose.bones[2].right.x, 0, 1e-3);
}

TEST_F(SkeletonTest, aFaultyTextIsNamed) {
    write("bad.skeleton", R"({"atlas": "sheet", "slots": {"face": {"bone": "head"}}})");
    EXPECT_FALSE(builtin<SkeletonData>("bad"));
    EXPECT_THAT(errors, ElementsAre("builtin:bad.skeleton: there is no bone head"));
}

}  // namespace
}  // namespace engine
