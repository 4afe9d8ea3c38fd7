/*
 * Compares whether the target is active in the scene with the state last seen, and on a change
 * fires one of two events, at once or after a delay.
 */
#include "game/ui/screens/UIWatchDog.h"

#include "engine/scene/Clock.h"
#include "engine/scene/FixedStep.h"
#include "engine/scene/Object.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/TimedActions.h"

void UIWatchDog::SetTarget(engine::Object* t, bool forceCheckFirst) {
    if (!t) return;
    target = t;
    target_lastState = t->isActiveInScene();
    if (forceCheckFirst) CheckTarget();
}

void UIWatchDog::CheckTarget() {
    if (!target) return;
    const bool isShown = target->isActiveInScene();
    const float delay = isShown ? actionOnEnableDelaySec : actionOnDisableDelaySec;
    // The state is captured by value, so a delayed report tells what was seen at the check, even
    // if the target has changed since.
    const engine::Handler<> report(
        this, [this, isShown] { (isShown ? actionWhenOnEnable : actionWhenOnDisable)(); });
    if (delay <= 0) return report();
    CoRoutineHub::GetInstance()->start(MiscUtilities::DelayedLambda0Arg(delay, report));
}

void UIWatchDog::fixedStep() {
    if (!target) return;
    if (!engine::Clock::covers(timer, watchDogFrequencySec)) {
        timer += engine::FIXED_STEP;
        return;
    }
    const bool isShown = target->isActiveInScene();
    // The new state is stored before the report, so one change is reported once.
    if (std::exchange(target_lastState, isShown) != isShown) CheckTarget();
}
