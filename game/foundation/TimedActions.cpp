/*
 * Each routine waits first, in game time, frames or real time, and calls its final action last; an
 * empty final action is skipped.
 */
#include "game/foundation/TimedActions.h"

#include <algorithm>

#include "engine/scene/Clock.h"

namespace MiscUtilities {

engine::Routine<> DelayedLambda0Arg(float delay, std::function<void()> action) {
    co_await engine::seconds(delay);
    if (action) action();
}

engine::Routine<> DelayedFrameLambda0Arg(std::function<void()> action, int frameCounter) {
    for (int frame = 0; frame < std::max(frameCounter, 1); ++frame) co_await engine::nextFrame();
    if (action) action();
}

// The first frame often takes long, since screens are built in it; the fade begins behind it.
engine::Routine<> Fade(float fadeSecond, std::function<void(float progress)> apply,
                       std::function<void()> finishCallBack) {
    const double end = engine::time().realTime() + fadeSecond;
    co_await engine::nextFrame();
    const double start = engine::time().realTime();
    // If the first frame outlasts the fade, no turn runs and only finishCallBack is called.
    for (double now = start; now <= end; now = engine::time().realTime()) {
        co_await engine::endOfFrame();
        // With a fade of 1 second and a first frame of 0.2, the other 0.8 cover the whole range,
        // so 0.6 seconds in gives 0.5. The test keeps 0 / 0 out when start equals end.
        apply(now > start ? static_cast<float>((now - start) / (end - start)) : 0);
        co_await engine::nextFrame();
    }
    if (finishCallBack) finishCallBack();
}

}  // namespace MiscUtilities
