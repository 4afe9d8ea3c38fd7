/*
 * Draws a new end value at the first update of a run if isRandom is set, then leaves the motion to
 * TweenBetween.
 */
#include "game/ui/effects/tweens/RandomTargetTween.h"

#include <cmath>

#include "engine/base/Random.h"

void RandomTargetTween::update(float factor, bool finished) {
    if (isRandom) {
        if (!mHasChanged) to = engine::generalRandom().range(-std::abs(to), std::abs(to));
        // The last update clears the flag, so the next run draws again.
        mHasChanged = !finished;
    }
    TweenBetween::update(factor, finished);
}
