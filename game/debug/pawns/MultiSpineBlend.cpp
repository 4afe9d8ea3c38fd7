/*
 * Gives each named animation a track numbered by its place in the list and keeps the entries, so
 * that SetWeight can change a running track's share later.
 */
#include "game/debug/pawns/MultiSpineBlend.h"

#include <algorithm>

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Object.h"

void MultiSpineBlend::created() {
    skeletonAnim = object()->get<engine::Skeleton>();
    if (weights.size() != animationNames.size()) weights.assign(animationNames.size(), 1);
}

void MultiSpineBlend::started() {
    // Clears the tracks of the previous run first: going from three names to one would otherwise
    // leave tracks 1 and 2 playing.
    for (const auto& replaced : trackEntries)
        if (replaced) skeletonAnim->state()->clearTrack(replaced->track);
    trackEntries.assign(animationNames.size(), nullptr);
    for (int track = 0; track < std::ssize(animationNames); track++) {
        if (animationNames[track].empty()) continue;
        const auto& entry = trackEntries[track] =
            skeletonAnim->state()->setAnimation(track, animationNames[track], loop);
        entry->mixSeconds = mixDuration;
        entry->timeScale = timeScale;
        SetWeight(track, weights[track]);
    }
}

// An index out of range or a track without an animation is ignored.
void MultiSpineBlend::SetWeight(int index, float alpha) {
    if (index >= 0 && index < std::ssize(trackEntries) && trackEntries[index])
        trackEntries[index]->alpha = std::clamp(alpha, 0.f, 1.f);
}

void MultiSpineBlend::ReplaceAnimations(std::vector<std::string> newAnimNames,
                                        std::vector<float> newWeights) {
    animationNames = std::move(newAnimNames);
    weights = std::move(newWeights);
    // created() evens out the weights before started() reads them by index.
    created();
    started();
}
