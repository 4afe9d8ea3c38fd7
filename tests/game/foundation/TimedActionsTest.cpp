/*
 * Steps a scene frame by frame and checks on which frame delayed actions, fades and pipelines of
 * routines act. Tests start a routine on host, advance with steps, then read the frame numbers
 * that note collected. The clock and the listener volume are global, so tests set the state they
 * rely on.
 */
#include "game/foundation/TimedActions.h"

#include "engine/media/AudioSource.h"
#include "game/foundation/Calendar.h"
#include "game/foundation/CoRoutinePipeline.h"
#include "game/foundation/ScreenFade.h"
#include "tests/engine/scene/SceneTest.h"

using engine::DateTime;
using engine::Routine;
using engine::time;
using testing::ElementsAre;
using testing::FloatNear;

struct Host : engine::Component {};

// Frames last 0.1 s.
class TimedActionsTest : public engine::SceneTest {
  protected:
    TimedActionsTest() { time().setRealTime(0); }
    std::function<void()> note() {
        return [this] { frames.push_back(time().frameNumber); };
    }

    Host* host = engine::createObject("Host")->add<Host>();
    std::vector<int> frames;
};

TEST_F(TimedActionsTest, ActsLater) {
    // A delay of 0 frames still waits for the next frame, so nothing has run when start returns.
    host->start(MiscUtilities::DelayedFrameLambda0Arg(note(), 0));
    host->start(MiscUtilities::DelayedFrameLambda0Arg(note(), 2));
    host->start(MiscUtilities::DelayedLambda0Arg(0.3f, note()));
    EXPECT_TRUE(frames.empty());
    steps(5);
    EXPECT_THAT(frames, ElementsAre(1, 2, 3));
}

TEST_F(TimedActionsTest, FadesInRealTime) {
    // Scaled time stands still here, so the fade can only advance by real time.
    time().setTimeScale(0);
    std::vector<float> seen;
    const auto apply = [&](float progress) { seen.push_back(progress); };
    host->start(MiscUtilities::Fade(0.35f, apply, note()));
    steps(6);
    // Each frame adds 0.4, which is 0.1 s over 0.25 s, one frame less than the duration. The last
    // value is 0.8: a caller that needs the full 1 has to set it in the end callback.
    EXPECT_THAT(seen, ElementsAre(0, FloatNear(0.4f, 1e-3f), FloatNear(0.8f, 1e-3f)));
    EXPECT_THAT(frames, ElementsAre(4));

    host->start(MiscUtilities::Fade(0, apply, note()));
    steps(1);
    EXPECT_EQ(frames.size(), 2);
}

TEST_F(TimedActionsTest, SoundFadesAllTheWay) {
    host->start(MiscUtilities::FadeGlobalSound(0.35f, 1, 0, note()));
    steps(2);
    EXPECT_NEAR(engine::listenerVolume(), 0.6f, 1e-3f);
    steps(3);
    EXPECT_EQ(engine::listenerVolume(), 0);
    EXPECT_EQ(frames.size(), 1);
    // The volume is global and would stay silent for later tests.
    engine::setListenerVolume(1);
}

// The first count comes before any wait, so 3 steps wait for 2 frames. The counter is held by
// reference and must outlive the routine.
static Routine<> countSteps(int steps, int& count) {
    while (++count < steps) co_await engine::nextFrame();
}

TEST_F(TimedActionsTest, PipelineRunsRoutinesSideBySide) {
    CoRoutinePipeline pipeline;
    // The second round shows that a pipeline can be filled and run again after it has ended.
    for (int run = 0; run < 2; ++run) {
        int shorter = 0;
        int longer = 0;
        pipeline.AddCoroutine(countSteps(3, shorter));
        pipeline.AddCoroutine(Routine<>());
        pipeline.AddCoroutine(countSteps(5, longer));
        const engine::RoutineHandle handle = host->start(pipeline.Run());
        steps(4);
        EXPECT_EQ(shorter, 3);
        EXPECT_EQ(longer, 5);
        // The longer routine is done after 4 frames, but the pipeline takes one more to end.
        EXPECT_TRUE(handle.isRunning());
        steps(1);
        EXPECT_FALSE(handle.isRunning());
    }
}

TEST_F(TimedActionsTest, ShowsTheTimeTodayAndElseTheDay) {
    time().setNow(DateTime::of(2024, 3, 8, 12));
    EXPECT_EQ(MiscUtilities::ShowRestTime(DateTime::of(2024, 3, 8, 9, 5)), "09:05");
    EXPECT_EQ(MiscUtilities::ShowRestTime(DateTime::of(2024, 3, 7, 9, 5)), "3/7");
}
