#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Widget;
}  // namespace engine

namespace RBattleSystem::Client {

// Keeps a widget of the HUD over an object of the field. Shown without one, it switches itself off.
class VellumPositionTracker : public engine::Component {
  public:
    glm::vec2 offset{0, 0};
    engine::Ref<engine::Object> trackingTarget;

    void enabled() override;
    void lateFrame() override;

  private:
    virtual void Place(const engine::Camera& sceneCamera);

    engine::Ref<engine::Camera> cam, uiCam;

    FIELDS(VellumPositionTracker, Component, offset, trackingTarget, cam, uiCam)
};

// The same over a widget that shows what the field's camera sees.
class VellumPositionTrackerForRenderTexture : public VellumPositionTracker {
  private:
    void Place(const engine::Camera& sceneCamera) override;

    engine::Ref<engine::Widget> targetTextrue;

    FIELDS(VellumPositionTrackerForRenderTexture, VellumPositionTracker, targetTextrue)
};

}  // namespace RBattleSystem::Client
