/*
 * Directs a film of 2 s in which one track acts on one object, and checks each kind of track as
 * well as starting, stopping and wrapping. A test calls direct() first, which writes the timeline,
 * copies the film from a template and sets root and actor. The copy is hidden until the test shows
 * it, which also starts it. Signals and the end of the film reach the Audience component, whose
 * notes show what happened and in which order.
 */
#include "engine/assets/Template.h"
#include "engine/motion/Curve.h"
#include "engine/motion/timeline/TimelineDirector.h"
#include "tests/engine/motion/MotionFiles.h"

namespace engine {
namespace {

class Audience : public Component {
  public:
    void Note(std::string what) { SceneTest::notes.push_back(what); }
    FIELDS(Audience, Component)
    ACTIONS(Note)
};

// Moves x from -50 to 30 in its first clip, slowing down.
struct Slide : TimelineMixer {
    explicit Slide(const TimelineTrack&) {}
    void mix(Object& bound, std::span<const Input> inputs) override {
        // Only the first clip is read. What its weight leaves over is filled with the place the
        // object has already, so a weight of 0 would not move it.
        const auto [weight, time, duration] = inputs[0];
        const float value = -50 + 80 * Curve({{0, 0, -1.5707964f, 1.5707964f}, {1, 1}}).at(time / duration);
        bound.setLocalPosition({weight * value + (1 - weight) * bound.localPosition().x, 0, 0});
    }
};
// Made before the tests run, this enters the mixer under the name that a timeline gives in
// "mixer".
const CustomTrack<Slide> slides("Slide");

class TimelineTest : public MotionFiles {
  public:
    // The text is put inside the track's braces after its name, so it must be a list of JSON
    // members without braces of its own.
    TimelineDirector& direct(const std::string& track) {
        write("hit.signal", "");
        write("film.timeline", R"({"duration": 2, "tracks": [{"name": "Actor", )" + track + "}]}");
        const Template film(R"({"name": "Film", "Audience": {},
            "TimelineDirector": {"timeline": "builtin:film", "bindings": {"Actor": "Actor"},
                                 "stopped": [["", "Audience.Note", "stopped"]]},
            "children": [{"name": "Actor", "SignalReceiver": {"reactions": [
                {"signal": "builtin:hit", "calls": [["", "Audience.Note", "hit"]]}]}}]})",
                            "film");
        root = film.copy();
        actor = root->child("Actor");
        return *root->get<TimelineDirector>();
    }

    Object *root, *actor;
};

TEST_F(TimelineTest, playedHiddenAndAgainItRunsOnce) {
    TimelineDirector& director = direct(R"("kind": "Signal", "signals": [[1, "builtin:hit"]])");
    // Neither call takes effect while the film is hidden: fifteen steps would otherwise pass the
    // signal at 1 s.
    director.evaluate();
    director.play();
    steps(15);
    root->setActive(true);
    director.play();
    // Playing what has already begun must not send the signal twice. The film is stopped 0.1 s
    // before its end, so "stopped" comes with the next steps.
    steps(19);
    EXPECT_THAT(takeNotes(), ElementsAre("hit"));
    steps(30);
    EXPECT_THAT(takeNotes(), ElementsAre("stopped"));

    director.setMuted(director.timeline->tracks[0], true);
    director.play();
    steps(15);
    director.stop();
    EXPECT_THAT(takeNotes(), ElementsAre("stopped"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(TimelineTest, customTracksGetWeightsThatCross) {
    direct(R"("kind": "Custom", "mixer": "Slide", "clips": [[0, 0.8], [0.1, 1.9]])");
    const TimelineTrack& track = builtin<Timeline>("film")->tracks[0];
    // The clips last from 0 to 0.8 and from 0.1 to 2, and overlap for 0.7 s. At 0.625 the second
    // has gone (0.625 - 0.1) / 0.7 = 0.75 of the way in.
    EXPECT_NEAR(track.weight(0, 0.625), 0.25, 1e-9);
    EXPECT_NEAR(track.weight(1, 0.625), 0.75, 1e-9);
    EXPECT_EQ(track.weight(0, 0.9), 0);

    const TimelineMixer::Input halfWay[] = {{0.25, 1, 2}};
    actor->setLocalPosition({10, 0, 0});
    TimelineMixer::of(track)->mix(*actor, halfWay);
    // Halfway through, the slide is at 5.708, and 0.25 * 5.708 + 0.75 * 10 = 8.927.
    EXPECT_NEAR(actor->localPosition().x, 8.927, 1e-3);
}

TEST_F(TimelineTest, clipsLeaveTheirLastPose) {
    write("rise.clip", R"({"tracks": [{"field": "at.y", "keys": [[0, 0], [0.25, 8]]}]})");
    direct(R"("clips": [{"start": 0.5, "clip": "builtin:rise"}])");
    root->setActive(true);
    steps(4);
    EXPECT_EQ(actor->localPosition().y, 0);
    // At 0.9 s the clip, which ran from 0.5 to 0.75 s, is over and its last height stays.
    steps(5);
    EXPECT_EQ(actor->localPosition().y, 8);
}

TEST_F(TimelineTest, showsObjectsWhileTheirClipsLast) {
    direct(R"("kind": "Activation", "clips": [[0.25, 0.2]])");
    root->setActive(true);
    // The clip lasts from 0.25 to 0.45 s, and the actor is looked at after 0.2, 0.4 and 0.6 s.
    for (const bool shown : {false, true, false}) {
        steps(2);
        EXPECT_EQ(actor->isActive(), shown);
    }
}

TEST_F(TimelineTest, overlappingClipsCrossFade) {
    write("low.clip", R"({"length": 1, "tracks": [{"field": "at.y", "keys": [[0, 10]]}]})");
    write("high.clip", R"({"length": 1, "tracks": [{"field": "at.y", "keys": [[0, 50]]}]})");
    direct(R"("clips": [{"clip": "builtin:low"}, {"start": 0.6, "clip": "builtin:high"}])");
    root->setActive(true);
    steps(5);
    // The clips overlap from 0.6 to 1 s, so each step of 0.1 s adds a quarter of the 40 between
    // them.
    for (const float height : {10, 20, 30, 40, 50, 50}) {
        steps(1);
        EXPECT_NEAR(actor->localPosition().y, height, 1e-3);
    }
}

TEST_F(TimelineTest, aSkeletonTrackPlaysItsAnimationsInTurn) {
    direct(
        R"("kind": "Skeleton", "clips": [{"start": 0.15, "duration": 1, "animation": "idle", "loops": true},
                                            {"start": 0.75, "duration": 1, "animation": "blink"}])");
    // The track is bound to the actor, so the doll has to be placed below it before the film
    // starts.
    skeleton->object()->setParent(actor);
    root->setActive(true);
    steps(1);
    EXPECT_EQ(skeleton->animation(), "");
    steps(1);
    EXPECT_EQ(skeleton->animation(), "idle");
    EXPECT_TRUE(skeleton->state()->current(0)->loop);
    steps(7);
    EXPECT_EQ(skeleton->animation(), "blink");
    // The two overlap from 0.75 to 1.15 s and this is 0.9 s, so the arm is on its way from 14 to
    // 30. The range leaves open at which frame the mix began.
    EXPECT_THAT(skeleton->pose()->bones[1].origin.x, testing::AllOf(testing::Gt(15), testing::Lt(29)));
    steps(4);
    EXPECT_EQ(skeleton->pose()->bones[1].origin.x, 30);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(TimelineTest, holdsItsEndOrBeginsAgain) {
    TimelineDirector& director = direct(R"("kind": "Signal", "signals": [[0, "builtin:hit"]])");
    director.wrap = TimelineWrap::Hold;
    root->setActive(true);
    steps(45);
    // Holding is not stopping: the position stays at 2 and "stopped" comes only with stop().
    EXPECT_EQ(director.position(), 2);
    director.stop();
    EXPECT_THAT(takeNotes(), ElementsAre("hit", "stopped"));

    director.wrap = TimelineWrap::Loop;
    director.play();
    steps(45);
    // 4.5 s is two rounds and 0.5 s, and the signal at 0 is sent at the start of each of the three
    // rounds.
    EXPECT_NEAR(director.position(), 0.5, 1e-6);
    EXPECT_THAT(takeNotes(), ElementsAre("hit", "hit", "hit"));
}

TEST_F(TimelineTest, theFrameInWhichItBeginsCostsItNoTime) {
    TimelineDirector& director = direct(R"("kind": "Signal")");
    // The film is shown from within the long frame. That frame's 0.3 s must not count, so just the
    // next 0.1 s does.
    runOnMainThread([this] { root->setActive(true); });
    runtime.step(0.3);
    steps(1);
    EXPECT_NEAR(director.position(), 0.1, 1e-6);
}

}  // namespace
}  // namespace engine
