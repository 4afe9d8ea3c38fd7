/*
 * Checks the order of work within a frame, the clock, and how far an exception reaches. Tests hang
 * small lambdas on a Worker's inFrame and inLateFrame, on the runtime's stages and on the main
 * thread queue, and each adds a name to notes. The list then shows the path of a frame: input,
 * queued actions, fixed steps, delayed calls, frame hooks, motion, routines, late hooks, layout,
 * drawing, end-of-frame waits, presenting.
 */
#include "engine/scene/Messages.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

class FrameTest : public SceneTest {
  public:
    Worker* worker(const std::string& name) { return createObject(name)->add<Worker>(); }
    static std::function<void()> noting(const std::string& text) {
        return [=] { notes.push_back(text); };
    }
};

Routine<> waitEach(std::string name) {
    co_await nextFrame();
    SceneTest::notes.push_back(name);
    co_await endOfFrame();
    SceneTest::notes.push_back(name + " at the end");
}

class Stepper : public Component {
  public:
    void started() override { SceneTest::notes.push_back("started"); }
    void fixedStep() override { SceneTest::notes.push_back("fixed"); }
    void Call() { SceneTest::notes.push_back("called"); }
    FIELDS(Stepper, Component)
    ACTIONS(Call)
};

TEST_F(FrameTest, goesThroughItsSteps) {
    auto* first = worker("first");
    auto* stepper = first->object()->add<Stepper>();
    first->start(waitEach("routine"));
    // Gets started() and the first routine out of the way without game time, which would count
    // towards the next fixed step.
    time().setTimeScale(0);
    steps(1);
    takeNotes();

    first->start(waitEach("routine"));
    first->inFrame = noting("frame");
    first->inLateFrame = noting("late");
    // Registered in the reverse of the order in which they run, so the order noted comes from the
    // stages.
    for (auto [stage, name] : {std::pair(Stage::Present, "present"), std::pair(Stage::Draw, "draw"),
                               std::pair(Stage::Layout, "layout"), std::pair(Stage::Motion, "motion"),
                               std::pair(Stage::Input, "input")})
        runtime.at(stage, noting(name));
    runOnMainThread([=] {
        notes.push_back("queue");
        // A delay of 0 is still met in this frame, after the fixed steps, whereas an action queued
        // from within the queue waits for the next frame.
        callLater(stepper, "Call", 0);
        runOnMainThread(noting("next frame's queue"));
    });
    time().setTimeScale(1);
    runtime.step(0.04);
    EXPECT_THAT(takeNotes(),
                ElementsAre("input", "queue", "fixed", "fixed", "called", "frame", "motion", "routine",
                            "late", "layout", "draw", "routine at the end", "present"));
}

TEST_F(FrameTest, exceptionsEndOnlyWhatThrewThem) {
    auto* bad = worker("bad");
    // Costs this component neither its late hook nor its routines in the same frame.
    bad->inFrame = [] { throw std::runtime_error("hook"); };
    bad->inLateFrame = noting("its late frame");
    worker("good")->inFrame = noting("other hook");
    auto throwing = []() -> Routine<> {
        co_await nextFrame();
        throw std::runtime_error("routine");
    };
    bad->start(throwing());
    bad->start(waitEach("other routine"));
    runOnMainThread([] { throw std::runtime_error("action"); });
    runOnMainThread(noting("other action"));
    steps(1);
    EXPECT_THAT(errors,
                ElementsAre("queued action: action", "/bad (Worker): hook", "/bad (Worker): routine"));
    EXPECT_THAT(notes, ElementsAre("other action", "other hook", "other routine", "its late frame",
                                   "other routine at the end"));
}

// Takes the limit by reference to see the hook's changes, so the caller's variable must outlive
// the routine.
Routine<> awaitLimit(const int& limit) {
    for (int done = 1; done <= 2; ++done) {
        co_await until([&] { return limit >= done; });
        SceneTest::notes.push_back("ran up to " + std::to_string(done));
    }
}

TEST_F(FrameTest, routineSeesWhatAFrameHookSetsInTheSameFrame) {
    auto* player = worker("player");
    int limit = 0;
    player->start(awaitLimit(limit));
    player->inFrame = [&] { ++limit; };
    player->inLateFrame = noting("late");
    steps(2);
    // Conditions are tested between the frame hooks and the late ones: the hook makes limit 1 in
    // the first step and 2 in the second, and the routine goes on in that same step.
    EXPECT_THAT(notes, ElementsAre("ran up to 1", "late", "ran up to 2", "late"));
}

TEST_F(FrameTest, hooksRunInOrderOfCreationAlsoAfterHiding) {
    auto* first = worker("first");
    auto* second = worker("second");
    first->inFrame = noting("first");
    second->inFrame = noting("second");
    steps(1);
    first->object()->setActive(false);
    steps(1);
    first->object()->setActive(true);
    steps(1);
    // The three frames give first and second, then second alone, then both; once shown again,
    // first is back before second.
    EXPECT_THAT(notes, ElementsAre("first", "second", "second", "first", "second"));
}

TEST_F(FrameTest, componentsMadeByAFrameHookStartBeforeTheirLateFrame) {
    auto* maker = worker("maker");
    maker->inFrame = [&] {
        auto* made = worker("made");
        made->object()->add<Stepper>();
        made->inFrame = noting("frame");
        made->inLateFrame = noting("late");
        // Replaces the lambda that is running, hence its place at the end.
        maker->inFrame = nullptr;
    };
    runtime.step(0.001);
    EXPECT_THAT(takeNotes(), ElementsAre("started", "late"));
    runtime.step(0.001);
    EXPECT_THAT(takeNotes(), ElementsAre("frame", "late"));
}

TEST_F(FrameTest, clockIsSetByHand) {
    time().setRealTime(100);
    time().setNow(DateTime::of(2024, 3, 5, 13, 7, 9));
    time().setTimeScale(0.5f);
    runtime.step(60);
    // 60 real seconds at half speed are 30 of game time; the real clock goes from 100 to 160 and
    // the date on by a full minute.
    EXPECT_EQ(time().gameTime, 30);
    EXPECT_EQ(time().frameTime, 30);
    EXPECT_EQ(time().unscaledFrameTime, 60);
    EXPECT_EQ(time().realTime(), 160);
    EXPECT_EQ(time().now(), DateTime::of(2024, 3, 5, 13, 8, 9));

    time().setRealTime(1000);  // a window that slept
    runtime.stepLive();
    // The real clock leapt by 840 seconds, but the live frame is cut to a third of a second of
    // game time.
    EXPECT_NEAR(time().frameTime, 1.0 / 3, 1e-6);
}

TEST_F(FrameTest, windowTellsOfItsFocus) {
    struct Listener : Component {
        void focusLost() override { notes.push_back("lost"); }
        void focusGained() override { notes.push_back("gained"); }
    };
    createObject("a")->add<Listener>();
    createObject("hidden")->setActive(false);
    findObject("hidden", true)->add<Listener>();
    runtime.setFocus(false);
    runtime.setFocus(false);
    runtime.setFocus(true);
    EXPECT_THAT(notes, ElementsAre("lost", "gained"));
}

}  // namespace
}  // namespace engine
