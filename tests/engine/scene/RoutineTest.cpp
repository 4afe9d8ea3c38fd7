/*
 * Checks routines, the coroutines that a Worker hosts: in which frame they go on after a wait, how
 * they await and join each other, and what ends them. They note texts or frame numbers, and a
 * Local inside some of them notes its release, so the list shows both the flow and the moment at
 * which a routine's locals go. Waits are met while steps() runs frames.
 */
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

// Tells when a routine's locals are released.
class Local {
  public:
    explicit Local(std::string name) : name(std::move(name)) {}
    Local(const Local&) = delete;
    ~Local() { SceneTest::notes.push_back("released " + name); }

  private:
    std::string name;
};

class RoutineTest : public SceneTest {
  public:
    static void note(const std::string& text) { notes.push_back(text); }

    Object* object = createObject("Host");
    Worker* host = object->add<Worker>();
};

Routine<> noteFrames(std::vector<int>& seen) {
    for (const Wait& wait : {nextFrame(), endOfFrame(), nextFrame(), endOfFrame(), endOfFrame()}) {
        co_await wait;
        seen.push_back(time().frameNumber);
    }
}

TEST_F(RoutineTest, goesOnInTheFrameOfItsWait) {
    steps(9);
    std::vector<int> seen;
    // Starts inside frame 10 rather than between frames.
    runOnMainThread([&] { host->start(noteFrames(seen)); });
    steps(5);
    // nextFrame() goes on in 11, and endOfFrame() at the end of that same frame; asked for at the
    // end of 12, endOfFrame() means the end of 13.
    EXPECT_THAT(seen, ElementsAre(11, 11, 12, 12, 13));
}

Routine<> waitSeconds(std::vector<int>& seen, double length) {
    co_await seconds(length);
    seen.push_back(time().frameNumber);
}

TEST_F(RoutineTest, secondsAreOfGameTime) {
    std::vector<int> seen;
    for (double length : {0.3, 0.25, 0.0, -1.0}) host->start(waitSeconds(seen, length));
    steps(3);
    // A wait ends in the first step that reaches its length: 0.25 takes three steps of 0.1, like
    // 0.3. Zero and negative lengths still wait a frame.
    EXPECT_THAT(seen, ElementsAre(1, 1, 3, 3));

    time().setTimeScale(0);
    host->start(waitSeconds(seen, 0.1));
    steps(3);
    time().setTimeScale(2);
    steps(1);
    // Frames 4 to 6 add no game time; frame 7 adds 0.2 at double speed, enough for 0.1.
    EXPECT_THAT(seen, ElementsAre(1, 1, 3, 3, 7));
}

Routine<> note(std::string text) {
    RoutineTest::note(text);
    co_return;
}

Routine<int> seven() {
    co_await nextFrame();
    co_return 7;
}

Routine<> awaitOthers(int& x) {
    co_await note("inner");
    x = 1;
    x = co_await seven();
}

TEST_F(RoutineTest, awaitedRoutinesCostNoFrame) {
    int x = 0;
    RoutineHandle handle = host->start(awaitOthers(x));
    // start() runs the routine up to its first real wait, and note() has none.
    EXPECT_EQ(x, 1);
    EXPECT_TRUE(handle.isRunning());
    steps(1);
    EXPECT_EQ(x, 7);
    EXPECT_FALSE(handle.isRunning());
}

Routine<> sumMillion(int& sum) {
    auto one = []() -> Routine<int> { co_return 1; };
    // The awaited routine ends at once; if it resumed the loop by a nested call, a million rounds
    // would overflow the stack.
    for (int i = 0; i < 1'000'000; ++i) sum += co_await one();
}

Routine<int> depth(int levels) {
    if (levels == 0) {
        co_await nextFrame();
        co_return 0;
    }
    co_return 1 + co_await depth(levels - 1);
}

Routine<> noteDepth(int levels) {
    RoutineTest::note(std::to_string(co_await depth(levels)));
}

TEST_F(RoutineTest, neitherLongNorDeepChainsNeedStack) {
    int sum = 0;
    host->start(sumMillion(sum));
    EXPECT_EQ(sum, 1'000'000);

    host->start(noteDepth(100'000));
    // Releases a chain of awaiting routines 100,001 levels above the innermost one, which must not
    // recurse either.
    host->start(noteDepth(100'001)).stop();
    steps(1);
    EXPECT_THAT(notes, ElementsAre("100000"));
}

Routine<> waitFor(std::string name, int frames) {
    Local local(name);
    for (int i = 0; i < frames; ++i) co_await nextFrame();
    RoutineTest::note("end of " + name);
}

Routine<> stopAllAndGoOn(Worker* host) {
    Local local("stopper");
    co_await nextFrame();
    // Ends the other routine at once, but this one runs on to its next wait and is released there.
    // What it starts in between is not touched.
    host->stopAll();
    RoutineTest::note("still here");
    host->start(waitFor("successor", 1));
    co_await nextFrame();
    RoutineTest::note("never");
}

TEST_F(RoutineTest, mayStopAllOfItsHost) {
    host->start(stopAllAndGoOn(host));
    host->start(waitFor("other", 1));
    steps(3);
    EXPECT_THAT(notes, ElementsAre("released other", "still here", "released stopper", "end of successor",
                                   "released successor"));
}

TEST_F(RoutineTest, endsWhenItsObjectIsHidden) {
    host->start(waitFor("a", 1));
    // Switching off the component leaves its routine running; hiding the object ends it.
    host->setEnabled(false);
    steps(1);
    EXPECT_THAT(takeNotes(), ElementsAre("end of a", "released a"));

    host->start(waitFor("b", 1));
    object->setActive(false);
    EXPECT_THAT(takeNotes(), ElementsAre("released b"));

    // With 0 frames the body would run through inside start(), so the missing notes show that it
    // did not begin.
    host->start(waitFor("c", 0));
    EXPECT_THAT(takeNotes(), IsEmpty());
    EXPECT_THAT(errors, ElementsAre("/Host (Worker): a routine can't start on a hidden object"));
}

class WorkingPanel : public Component {
  public:
    Routine<> Work(bool& tested) {
        Local local("panel's");
        // Assigns on purpose: the result is true, so the wait ends at its first test.
        co_await until([&] { return tested = true; });
        tested = false;
        co_await until([&] {
            tested = true;
            return false;
        });
        RoutineTest::note("never");
    }
};

TEST_F(RoutineTest, memberFunctionEndsWithItsComponentOnAnyHost) {
    auto* panel = createObject("panel")->add<WorkingPanel>();
    bool tested = false;
    RoutineHandle handle = host->start(panel->Work(tested));
    steps(1);
    panel->object()->destroy();
    // Would turn true again if the condition were still tested.
    tested = false;
    steps(1);
    EXPECT_FALSE(tested);
    EXPECT_FALSE(handle.isRunning());
    EXPECT_THAT(notes, ElementsAre("released panel's"));
    EXPECT_THAT(errors, IsEmpty());
}

Routine<> fail(std::string text) {
    co_await nextFrame();
    throw std::runtime_error(text);
}

Routine<> catchOthers() {
    try {
        // The exception of an awaited routine comes out here; the one from the condition below
        // finds no handler and goes to the log.
        co_await fail("inner");
    } catch (const std::exception& error) {
        RoutineTest::note(error.what());
    }
    co_await until([]() -> bool {
        if (time().frameNumber > 1) throw std::runtime_error("condition");
        return false;
    });
}

TEST_F(RoutineTest, exceptionsArriveAtTheWaitingOneOrInTheLog) {
    host->start(catchOthers());
    host->start(fail("outer"));
    steps(2);
    EXPECT_THAT(notes, ElementsAre("inner"));
    EXPECT_THAT(errors, ElementsAre("/Host (Worker): outer", "/Host (Worker): condition"));
}

Routine<> join(RoutineHandle other) {
    co_await other;
    RoutineTest::note("joined in " + std::to_string(time().frameNumber));
}

TEST_F(RoutineTest, startedRoutinesAreJoined) {
    RoutineHandle two = host->start(waitFor("two", 2));
    RoutineHandle nine = host->start(waitFor("nine", 9));
    host->start(join(two));
    host->start(join(nine));
    steps(2);
    EXPECT_THAT(takeNotes(), ElementsAre("end of two", "released two", "joined in 2"));
    nine.stop();
    host->start(join(nine));
    steps(1);
    // nine was stopped after frame 2. Joining it then costs no wait, while the join begun earlier
    // goes on in frame 3.
    EXPECT_THAT(takeNotes(), ElementsAre("released nine", "joined in 2", "joined in 3"));
}

Routine<> skipAfter(int count) {
    Steps steps(waitFor("animation", 9));
    // next() runs the animation up to a wait, which wait() hands on to be awaited here. Leaving
    // the loop destroys steps and with it the animation, before its end is reached.
    for (int i = 0; i < count && steps.next(); ++i) co_await steps.wait();
}

TEST_F(RoutineTest, isSteppedByHandAndLeftEarly) {
    host->start(skipAfter(2));
    steps(1);
    EXPECT_THAT(notes, IsEmpty());
    steps(1);
    EXPECT_THAT(notes, ElementsAre("released animation"));
}

}  // namespace
}  // namespace engine
