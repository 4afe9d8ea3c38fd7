/*
 * Subscribes to a skeleton's animation events in the first frame and then switches the target
 * objects as those events arrive, at once or after a delay. If no posable skeleton is found, the
 * component logs a warning and turns itself off.
 */
#include "game/ui/figures/SpineEventHandler.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/TimedActions.h"

void SpineEventHandler::frame() {
    if (isInitializeFinished) return;
    if (!spine) spine = MiscUtilities::SearchComponentByType<engine::Skeleton>(object(), searchList);
    if (!spine || !spine->pose()) {
        engine::logWarning("spine null.");
        return setEnabled(false);
    }
    // The events come from the state, so there must be one before the subscription.
    if (!spine->state()) spine->setState(std::make_shared<engine::AnimationState>(spine->data()));
    isInitializeFinished = true;
    spine->state()->event += {this, &SpineEventHandler::HandleEvent};
}

void SpineEventHandler::HandleEvent(engine::TrackEntry&, const engine::SkeletonEvent& event) {
    // Lower case on both sides lets "FX_On" match as well.
    const std::string name = engine::toLowerAscii(event.name);
    if (name == "fx_on") switchTargets(true, fxon_delay_sec);
    if (name == "fx_off") switchTargets(false, fxoff_delay_sec);
}

void SpineEventHandler::switchTargets(bool active, float delay) {
    // The loop runs over a copy, so a switch that changes fx_target cannot upset it.
    for (const engine::Ref<engine::Object>& target : std::vector(fx_target)) {
        // Captures by value, because a delayed call runs after this loop has ended.
        const auto switchIt = [=] { MiscUtilities::SwitchState(target, active); };
        if (target && delay > 0)
            CoRoutineHub::GetInstance()->start(MiscUtilities::DelayedLambda0Arg(delay, switchIt));
        else
            switchIt();
    }
}
