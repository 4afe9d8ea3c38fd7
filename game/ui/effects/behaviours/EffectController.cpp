/*
 * Adds up frame times and reports the hit itself if they pass `HitTime`.
 */
#include "game/ui/effects/behaviours/EffectController.h"

#include "engine/scene/Clock.h"

void EffectController::frame() {
    age += engine::time().frameTime;
    if (age > HitTime) OnHit();
}
