/*
 * Jolts layers and speakers about their places of rest, by less and less as the time runs out.
 * Begin has to come while the layers are at rest: Advance adds each jolt to the places noted there
 * and not to the last position, so nothing drifts.
 */
#include "game/story/stage/StageShake.h"

#include "engine/base/Random.h"

namespace {

glm::vec3 RandomJolt() {
    engine::GeneralRandom& random = engine::generalRandom();
    return {random.range(-50, 50), random.range(-50, 50), 0};
}

glm::vec3 PositionOf(const engine::Object* object) {
    return object ? object->localPosition() : glm::vec3(0);
}

void MoveTo(engine::Object* object, const glm::vec3& position) {
    if (object) object->setLocalPosition(position);
}

}  // namespace

void StageShake::Begin(engine::Object* backgroundLayer, engine::Object* pictureLayer,
                       engine::Object* sceneLayer) {
    background = backgroundLayer;
    picture = pictureLayer;
    scene = sceneLayer;
    BGPos = PositionOf(background);
    CGPos = PositionOf(picture);
    SpinePos = PositionOf(scene);
}

void StageShake::Advance(float seconds, std::span<engine::Object* const> speakers) {
    if (!IsOn()) return;
    ShakeTime = std::max(ShakeTime - seconds, 0.f);
    // With 0.5 s left and a random 40 the jolt is 20, which moves the background by 5, the picture
    // by 19 and the scene by 0.5. At 0 s the jolt is zero, so the last frame puts everything back.
    const glm::vec3 jolt = RandomJolt() * ShakeTime;
    MoveTo(background, BGPos + jolt * 0.25f);
    MoveTo(picture, CGPos + jolt * 0.95f);
    MoveTo(scene, SpinePos + jolt * 0.025f);
    for (engine::Object* speaker : speakers) MoveTo(speaker, RandomJolt() * ShakeTime * 0.95f);
}
