/*
 * Play starts one routine that releases the sparks at intervals, and each spark then flies in a
 * routine of its own. The flights overlap, and the closing effect is timed from the last release
 * rather than from an arrival. Sparks and closing effects are copies below this object.
 */
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"

using namespace engine;

namespace {

float Within(float reach) {
    return generalRandom().range(-reach, reach);
}

glm::vec3 Within(glm::vec2 reach) {
    return {Within(reach.x), Within(reach.y), 0};
}

}  // namespace

void VellumSpiritGatherEffect::enabled() {
    // Clears what an earlier run left behind. A template that stands here must be inactive, or it
    // would be destroyed too.
    for (Object* leftover : object()->children())
        if (leftover->isActive()) leftover->destroy();
}

void VellumSpiritGatherEffect::Play() {
    if (!targetPoint || !object()->isActiveInScene()) return;
    if (ifTargetDisactiveDoNotPlay && !targetPoint->isActiveInScene()) return;
    start(Spawn());
}

Routine<> VellumSpiritGatherEffect::Spawn() {
    for (int i = 0; i < particleCount; ++i) {
        if (particlePrefab && targetPoint) {
            // The source is a world position; the scatter is added in local space, so that it
            // follows this object's scale.
            const glm::vec3 place = object()->toLocal(SourceOf(i)) + Within(randomOffset);
            start(Fly(CopyAt(particlePrefab, object()->toWorld(place))));
        }
        co_await seconds(spawnDelay);
    }
    // With the defaults the closing effect comes 0.05 + 1.125 = 1.175 seconds after the last
    // spark's release, before its flight of 1.5 seconds ends.
    co_await seconds(gatherDuration * 0.75);
    if (finalEffectPrefab && targetPoint) CopyAt(finalEffectPrefab, targetPoint->position());
}

glm::vec3 VellumSpiritGatherEffect::SourceOf(int index) const {
    if (useRandomUIArea && randomAreaWidget)
        return randomAreaWidget->object()->toWorld(Within(glm::vec2(randomAreaWidget->size()) / 2.0f));
    const int count = static_cast<int>(sourcePoints.size());
    if (count == 0) return glm::vec3(0);
    // With 3 points, sparks 0 to 2 take them in order and the later ones pick at random.
    const Object* source = sourcePoints[index < count ? index : generalRandom().range(0, count)];
    return source ? source->position() : glm::vec3(0);
}

Object* VellumSpiritGatherEffect::CopyAt(Object* prefab, const glm::vec3& position) const {
    Object* copy = copyObject(prefab, object());
    copy->setPosition(position);
    copy->setAngles(glm::vec3(0));
    copy->setActive(true);
    return copy;
}

Routine<> VellumSpiritGatherEffect::Fly(Ref<Object> particle) {
    if (!particle) co_return;
    particle->setAngles({0, 0, Within(randomAngel)});
    // Both ends are read once, so a target that moves later is not followed.
    const glm::vec3 from = particle->position(), to = targetPoint->position();
    // Taken after the random turn, which thereby tilts the bow.
    const glm::vec3 up = particle->localRotation() * glm::vec3(0, 1, 0);
    for (float t = 0; particle && t < gatherDuration; t += time().frameTime) {
        const float part = t / gatherDuration;
        particle->setPosition(from + (to - from) * std::clamp(moveCurve.at(part), 0.0f, 1.0f));
        // The line before sets the position on the straight path afresh, so the swing doesn't add
        // up over frames. It is 0 at the start, forcePower halfway and nearly 0 at the end.
        particle->setLocalPosition(particle->localPosition() + up * forcePower * std::sin(part * 3.14f));
        co_await nextFrame();
    }
    if (particle) particle->destroy();
}
