#pragma once

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"

// Answers every press on the screen with a small effect. There is one for the whole run.
class ScreenTapFX : public engine::Component {
  public:
    inline static engine::Ref<ScreenTapFX> ins;

    engine::Ref<engine::Object> effectGo;  // its copies become children of this object
    engine::Ref<engine::Camera> Camera;    // none: the scene's main camera
    engine::Ref<engine::Object> Root;      // outlives the scene

    void created() override;
    void frame() override;

  private:
    void ShowAt(glm::vec2 pixel);

    FIELDS(ScreenTapFX, Component, effectGo, Camera, Root)
};
