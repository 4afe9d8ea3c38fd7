/*
 * Starts a number tween with a given start value, and a timer without any value.
 */
#include "game/ui/effects/tweens/ValueTweens.h"

TweenFloatValue* TweenFloatValue::Begin(engine::Object* object, float duration, float beginValue,
                                        float newValue) {
    auto* tween = begin<TweenFloatValue>(object, duration);
    tween->from = beginValue;
    tween->to = newValue;
    // Both ends must be set by now, since an instant tween ends here.
    tween->endIfInstant();
    return tween;
}

TweenNull* TweenNull::Begin(engine::Object* object, float duration) {
    auto* tween = begin<TweenNull>(object, duration);
    tween->endIfInstant();
    return tween;
}
