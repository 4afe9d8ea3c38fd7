/*
 * Dresses a skeleton in a skin at the start and sets its listed animations going. A single name is
 * played through the skeleton itself; several need a new state with a track for each.
 */
#include "game/ui/figures/SpineQuickAnimation.h"

#include "engine/scene/Object.h"
#include "game/ui/figures/SetSkinCheck.h"

void SpineQuickAnimation::started() {
    if (!target) target = object()->get<engine::Skeleton>();
    if (!target || !target->pose()) return;
    SetSkinCheck(target, skinName);
    std::erase(animationName, "");
    if (animationName.empty()) return;
    if (animationName.size() == 1)
        target->setAnimation(animationName[0]);
    else
        playTogether();
    target->pose()->setSlotsToSetUpPose();
    // Applies the animations at once, on top of the set-up slots.
    target->apply();
}

// Needs at least two names, which started() has checked. The mix times cover the first two, in
// both directions.
void SpineQuickAnimation::playTogether() {
    constexpr float MIX_SECONDS = 1;
    const auto state = std::make_shared<engine::AnimationState>(target->data());
    state->setMix(animationName[0], animationName[1], MIX_SECONDS);
    state->setMix(animationName[1], animationName[0], MIX_SECONDS);
    // {"idle", "blink"} loops idle on track 0 and blink on track 1.
    for (int track = 0; track < std::ssize(animationName); ++track)
        state->setAnimation(track, animationName[track], true);
    if (target->state()) state->event = target->state()->event;  // who listens already goes on listening
    target->setState(state);
}
