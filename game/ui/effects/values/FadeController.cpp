/*
 * Fades a cover by running a list of ramps, one after the other, in a single routine. Run replaces
 * the routine that is under way and notes the last ramp's end, which ForceFinish jumps to.
 */
#include "game/ui/effects/values/FadeController.h"

#include <cmath>

#include "engine/scene/Clock.h"
#include "game/foundation/CoRoutineHub.h"

using namespace engine;

void FadeController::FadeIn(float time, float delay) {
    Run({{1, 0, time}}, delay);
}

void FadeController::FadeOut(float time, float delay) {
    Run({{0, 1, time}}, delay);
}

void FadeController::Fade(float fadeOutTime, float fadeInTime, float keepTime, float delay) {
    // The middle ramp goes from 1 to 1 and so holds the cover for keepTime.
    Run({{0, 1, fadeOutTime}, {1, 1, keepTime}, {1, 0, fadeInTime}}, delay);
}

void FadeController::SetAlpha(float alpha) {
    // Must come first, since Clear overwrites alpha with finalAlpha.
    Clear();
    Apply(alpha);
}

void FadeController::ForceFinish() {
    if (isFading) SetAlpha(finalAlpha);
}

void FadeController::Clear() {
    currentEnumerator.stop();
    isFading = false;
    alpha = finalAlpha;
}

void FadeController::Run(std::vector<Ramp> ramps, float delay) {
    currentEnumerator.stop();
    isFading = true;
    finalAlpha = ramps.back().to;
    currentEnumerator = CoRoutineHub::GetInstance()->start(Play(this, std::move(ramps), delay));
}

// Static and with its arguments by value, as the routine may outlive both the caller and the
// controller; `self` is tested again after each wait.
Routine<> FadeController::Play(Ref<FadeController> self, std::vector<Ramp> ramps, float delay) {
    if (delay > 0) co_await seconds(delay);
    for (const Ramp& ramp : ramps)
        for (double t = 0; self && !Clock::covers(t, ramp.seconds); t += time().frameTime) {
            self->Apply(std::lerp(ramp.from, ramp.to, static_cast<float>(t / ramp.seconds)));
            co_await nextFrame();
        }
    // The last step stops short of the ramp's end, so the exact end value is set here.
    if (self) self->ForceFinish();
}

void FadeController::Apply(float value) {
    alpha = value;
    if (fadeAlpha) fadeAlpha->setAlpha(value);
}
