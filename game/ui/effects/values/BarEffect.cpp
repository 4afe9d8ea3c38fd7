/*
 * Lets one bar trail another: a gain is taken over at once, a loss only after a pause and then
 * step by step.
 */
#include "game/ui/effects/values/BarEffect.h"

#include <algorithm>

#include "engine/base/Rounding.h"
#include "engine/scene/FixedStep.h"
#include "engine/scene/Object.h"

using namespace engine;

namespace {

constexpr float PAUSE_SECONDS = 1.03f;
constexpr double UNITS_PER_SECOND = 1000;

}  // namespace

void BarEffect::started() {
    if (!Obj) Obj = object()->get<Widget>();
    if (FollowObj && FollowObj->object()->parent()) bar = FollowObj->object()->parent()->get<ProgressBar>();
}

void BarEffect::frame() {
    delay -= FIXED_STEP;
    if (delay > 0 || !bar || !FollowObj || !Obj) return;
    const int target = std::max(cut(bar->value() * FollowObj->width()), Widget::SMALLEST);
    // The first pass takes the width over even if it is smaller, so that no loss plays at the
    // start.
    if (std::exchange(isFirst, false) || target >= Obj->width()) {
        Obj->setWidth(target);
        noDelay = false;
    } else if (!std::exchange(noDelay, true)) {
        delay = PAUSE_SECONDS;
    } else {
        // A step may go too far: from 105 towards 100, a step of 20 gives 85. The next frame then
        // finds the target wider and sets 100.
        Obj->setWidth(Obj->width() - toInt(UNITS_PER_SECOND * FIXED_STEP));
        Obj->setAlpha(std::min(bar->value() + 0.5f, 1.0f));
    }
}
