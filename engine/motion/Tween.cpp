/*
 * Turns passed time into a `place` from 0 to 1, from which the curve makes the factor for
 * `update`. In each frame `move` takes the time since the last reading, spends it on the delay
 * first and gives what is left to `advance`, which steps, wraps or finishes according to the
 * style. `enabled` and `rewind` also take the time but drop it, so that a pause does not count as
 * movement.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"

namespace engine {

void Tween::enabled() {
    Moving::enabled();
    takePassedTime();
}

void Tween::play(bool forward) {
    isForward = forward;
    setEnabled(true);
}

void Tween::rewind() {
    place = 0;
    isForward = true;
    awaitsDelay = true;
    waited = 0;
    takePassedTime();
}

void Tween::resetToStart() {
    rewind();
    update(curve.at(0), false);
}

void Tween::restart() {
    resetToStart();
    playForward();
}

void Tween::sample(float newPlace, bool finished) {
    place = std::clamp(newPlace, 0.0f, 1.0f);
    update(curve.at(static_cast<float>(place)), finished);
}

void Tween::beginRun(float newDuration) {
    duration = newDuration;
    delay = 0;
    style = TweenStyle::Once;
    curve = Curve::line();
    // The tween may have been used before, so callbacks of an earlier run must not hear of this
    // one.
    onFinished.clear();
    rewind();
    setEnabled(true);
}

void Tween::endIfInstant() {
    if (duration > 0) return;
    setEnabled(false);
    sample(1, true);
}

void Tween::move() {
    const int frame = time().frameNumber;
    // `started` calls `move` too; a second call in the same frame must not take another step.
    if (std::exchange(lastFrame, frame) == frame) return;
    double passed = takePassedTime();
    if (awaitsDelay) {
        waited += passed;
        if (!Clock::covers(waited, delay)) return;
        awaitsDelay = false;
        // Time beyond the delay already counts: 0.5 waited with a delay of 0.4 leaves 0.1 to move.
        passed = std::max(waited - delay, 0.0);
    }
    advance(passed);
}

// Both clocks are read each time, since `ignoreTimeScale` may change at any moment.
double Tween::takePassedTime() {
    const Clock& clock = time();
    const double scaled = clock.gameTime - std::exchange(lastGameTime, clock.gameTime);
    const double unscaled = clock.unscaledTime - std::exchange(lastUnscaledTime, clock.unscaledTime);
    return ignoreTimeScale ? unscaled : scaled;
}

void Tween::advance(double seconds) {
    const double rest = isForward ? 1 - place : place;
    if (duration <= 0 || (style == TweenStyle::Once && Clock::covers(seconds, rest * duration)))
        return finish();

    const double step = seconds / duration;
    if (style == TweenStyle::PingPong) {
        // The way there and back is one round of length 2.
        const double round = std::fmod((isForward ? place : 2 - place) + step, 2.0);
        // Forward from 0.9, a step of 0.3 gives a round of 1.2, which is place 0.8 on the way
        // back.
        isForward = round < 1;
        place = isForward ? round : 2 - round;
    } else {
        place += isForward ? step : -step;
        // Rounding down wraps backward runs as well: -0.2 becomes 0.8.
        if (style == TweenStyle::Loop) place -= std::floor(place);
    }
    update(curve.at(static_cast<float>(place)), false);
}

void Tween::finish() {
    // A later run waits for the delay again.
    awaitsDelay = true;
    waited = 0;
    setEnabled(false);
    sample(isForward ? 1 : 0, true);
    onFinished();
}

}  // namespace engine
