#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Skeleton;
}  // namespace engine

// Keeps a flat figure turned to the camera, and tells whether the camera sees its parent from behind.
class Billboarding : public engine::Component {
  public:
    bool IsXZLocked = true;  // it turns only about the vertical axis
    bool IsNeedDot = true;   // it tells front from back
    bool IsBack = false;
    engine::Ref<engine::Camera> mainCamera;  // none: the scene's
    engine::Ref<engine::Skeleton> Spine;

    static glm::vec3 ForwardOf(const engine::Object& object);

    void Calc();
    void frame() override { Calc(); }

    FIELDS(Billboarding, Component, IsXZLocked, IsNeedDot, mainCamera, Spine)
};
