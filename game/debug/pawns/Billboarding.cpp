/*
 * Each frame it copies the camera's rotation to the object, or just the yaw when IsXZLocked is
 * set, then decides front or back and mirrors the figure to match.
 */
#include "game/debug/pawns/Billboarding.h"

#include <glm/geometric.hpp>

#include "engine/draw/Camera.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Object.h"

glm::vec3 Billboarding::ForwardOf(const engine::Object& object) {
    return object.rotation() * glm::vec3(0, 0, 1);
}

void Billboarding::Calc() {
    if (!mainCamera) {
        mainCamera = engine::Camera::main();
    } else if (IsXZLocked) {
        object()->setAngles({0, mainCamera->object()->angles().y, 0});
    } else {
        object()->setRotation(mainCamera->object()->rotation());
    }
    if (!IsNeedDot || !Spine || !mainCamera || !object()->parent()) return;

    // For unit vectors this is the cosine of the angle between them: 60 degrees gives 0.5, a back
    // view; 90 gives 0, a front view.
    const float d = glm::dot(ForwardOf(*mainCamera->object()), ForwardOf(*object()->parent()));
    IsBack = d > 0.2f && d < 1;
    object()->setLocalScale({IsBack ? 1 : -1, 1, 1});
}
