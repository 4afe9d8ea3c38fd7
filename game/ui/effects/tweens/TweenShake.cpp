/*
 * Shakes an object by setting it to random offsets from a kept position, and puts it back there at
 * the end.
 */
#include "game/ui/effects/tweens/TweenShake.h"

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"

using namespace engine;

TweenShake* TweenShake::Begin(Object* object, float duration, float radius, int period) {
    auto* tween = begin<TweenShake>(object, duration);
    tween->fPosRadius = radius;
    tween->playPeriod = period;
    tween->stopAfterSec = duration;
    // The tween may be reused, so the time of an earlier run must not count.
    tween->totalTime = 0;
    tween->endIfInstant();
    return tween;
}

void TweenShake::update(float, bool finished) {
    if (!mPos) mPos = object()->localPosition();
    const float passed = ignoreTimeScale ? time().unscaledFrameTime : time().frameTime;
    totalTime += passed;
    // While no time passes, the object rests at its kept position.
    if (finished || passed <= 0 || totalTime >= stopAfterSec) return object()->setLocalPosition(*mPos);
    if (counter++ < playPeriod) return;
    // Starting again at 1 makes a period of 3 move the object on every third update.
    counter = 1;
    object()->setLocalPosition(*mPos + glm::vec3{Offset(shakeX), Offset(shakeY), 0});
}

float TweenShake::Offset(bool shakes) const {
    return shakes ? generalRandom().range(0.0f, fPosRadius) : 0;
}
