/*
 * Cycles through a list of alpha tweens by letting the end of each fade start the next.
 * CycleNextPlay reads the current tween's end value: after a fade-in it starts a fade-out that
 * waits for playCycleTime, and after a fade-out it moves on and fades the next one in.
 */
#include "game/ui/effects/time/UIPlayCycle.h"

#include <algorithm>

#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/TimedActions.h"

using namespace engine;

void UIPlayCycle::enabled() {
    playCycleTime = std::max(playCycleTime, 0.1f);
    isStart = true;
    RefreshUI();
    if (playDelaySec <= 0) return CycleNextPlay();
    const Handler<> play(this, &UIPlayCycle::CycleNextPlay);
    delayedStart = CoRoutineHub::GetInstance()->start(MiscUtilities::DelayedLambda0Arg(playDelaySec, play));
}

void UIPlayCycle::disabled() {
    // A start still waiting for its delay must not set off the cycle after the reset.
    delayedStart.stop();
    isStart = false;
    RefreshUI();
}

void UIPlayCycle::RefreshUI() {
    cycleIdx = 0;
    const Handler<> next(this, &UIPlayCycle::CycleNextPlay);
    float alpha = 1;
    for (TweenAlpha* tween : playList) {
        if (!tween) continue;
        // The first tween present gets 1 and the others 0, so one widget shows.
        tween->to = std::exchange(alpha, 0);  // a fade that was cut short must not count as done
        tween->setValue(tween->to);
        tween->setEnabled(false);
        // Removed before it is added, so that a repeated refresh doesn't make one finished fade
        // take two steps.
        tween->onFinished -= next;
        if (isStart)
            tween->onFinished += next;
        else
            tween->onFinished.clear();
    }
}

void UIPlayCycle::CycleNextPlay() {
    if (!Current()) return;
    const bool hasFadedOut = Current()->to <= 0.00001f;
    hasFadedOut ? FadeInNext() : FadeCurrent(0, playCycleTime);
}

void UIPlayCycle::CycleNextManul() {
    // FadeInNext divides by the size of the list, so an empty one has to stop here.
    if (playList.empty()) return;
    FadeCurrent(0, 0);
    FadeInNext();
}

TweenAlpha* UIPlayCycle::Current() const {
    return cycleIdx < playList.size() ? playList[cycleIdx].get() : nullptr;
}

void UIPlayCycle::FadeInNext() {
    // Wraps round: in a list of three, index 2 is followed by 0.
    cycleIdx = (cycleIdx + 1) % playList.size();
    FadeCurrent(1, 0);
}

void UIPlayCycle::FadeCurrent(float alpha, float delay) {
    TweenAlpha* tween = Current();
    if (!tween) return;
    tween->from = 1 - alpha;
    tween->to = alpha;
    tween->delay = delay;
    tween->restart();
}
