#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Label;
class Slider;
}  // namespace engine

// Two sliders that lift the resource browser's camera and move it away.
class UIDebugCameraSetting : public engine::Component {
  public:
    void SetHeight();
    void SetDistance();

    void enabled() override;

  private:
    void MoveCamera(const glm::vec3& place);

    engine::Ref<engine::Slider> CameraDistance, CameraHeight;
    engine::Ref<engine::Label> H, D;
    engine::Ref<engine::Camera> CameraMain;
    float maxD = 6, minD = 1;
    float maxH = 1.5f, minH = 0.2f;

    FIELDS(UIDebugCameraSetting, Component, CameraDistance, CameraHeight, H, D, CameraMain, maxD, minD, maxH,
           minH)
    ACTIONS(SetHeight, SetDistance)
};
