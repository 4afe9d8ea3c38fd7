/*
 * Fades a black cover over the lobby in or out, one fade at a time. CustomBlockerStart stops the
 * running fade, prepares the cover and the entrance animation, and starts FadeBlocker, which moves
 * the alpha frame by frame and then calls back. FadeToBlack adds a separate timer for its own
 * callback.
 */
#include "game/lobby/BlackBlocker.h"

#include "engine/motion/Easing.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"
#include "game/foundation/TimedActions.h"
#include "game/ui/screens/UIViewAnimate.h"

void BlackBlocker::CustomBlockerStart(bool isBeginingAtAlphaZero, Action endCallback,
                                      bool needCloseBlockerWhenEnd, float duration, bool isSkipUIAnimate) {
    fadeSequence.stop();
    // Without a cover there is nothing to wait for, so the callback runs at once.
    if (!customBlackBlocker) return endCallback();
    isBlockerInAction = true;
    const float target = isBeginingAtAlphaZero ? 1 : 0;
    // A hidden cover starts from the opposite end, alpha 0 for a fade to black; one in view goes
    // on from its present alpha.
    if (!customBlackBlocker->object()->isActiveInScene()) {
        customBlackBlocker->setAlpha(1 - target);
        customBlackBlocker->object()->setActive(true);
    }

    const bool animates = customUIAnimate && !isSkipUIAnimate;
    const bool isThere = customBlackBlocker->alpha() == target;
    if (animates && isBeginingAtAlphaZero) customUIAnimate->ResetToBeginning();
    // The entrance plays along with the uncovering; if the cover is already clear, it waits for
    // the end of the fade and plays there if the cover is closed.
    if (animates && !isBeginingAtAlphaZero && !isThere) customUIAnimate->ResetAnimate();
    fadeSequence = host.start(FadeBlocker(target, duration, [=, this] {
        isBlockerInAction = false;
        if (needCloseBlockerWhenEnd) customBlackBlocker->object()->setActive(false);
        if (needCloseBlockerWhenEnd && animates && isThere) customUIAnimate->ResetAnimate();
        endCallback();
    }));
}

engine::Routine<> BlackBlocker::FadeBlocker(float target, float duration, Action end) {
    const engine::Easing easing(engine::Ease::InOutSine);
    const float from = customBlackBlocker->alpha();
    const double begun = engine::time().gameTime;
    // A duration of 0 takes effect at once, but `end` still comes a frame later, after
    // fadeSequence has been assigned.
    if (duration <= 0) customBlackBlocker->setAlpha(target);
    for (co_await engine::nextFrame(); !engine::time().hasPassed(duration, begun);
         co_await engine::nextFrame()) {
        const double way = easing.at((engine::time().gameTime - begun) / duration);
        customBlackBlocker->setAlpha(std::lerp(from, target, static_cast<float>(way)));
    }
    customBlackBlocker->setAlpha(target);
    end();
}

void BlackBlocker::FadeToBlack(float duration, Action then, bool needCloseBlockerWhenEnd,
                               bool isSkipUIAnimate) {
    CustomBlockerStart(true, {}, needCloseBlockerWhenEnd, duration, isSkipUIAnimate);
    host.start(MiscUtilities::DelayedLambda0Arg(duration, std::move(then)));
}

bool BlackBlocker::IsShown() const {
    return customBlackBlocker && customBlackBlocker->object()->isActive();
}

void BlackBlocker::GetCustomBlockerState(bool& isActive, bool& isBlack) const {
    isActive = customBlackBlocker && customBlackBlocker->object()->isActiveInScene();
    isBlack = customBlackBlocker && customBlackBlocker->alpha() != 0;
}
