#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/PlayerInput.h"

// Two fingers zoom its object, one moves it: to each side by as much as its widget has grown. So a picture
// that has to cover its frame at all times is a child of twice the widget's size.
class TouchZoom : public engine::Component {
  public:
    float maxScale = 1.8f;

    void Setup();  // back to the middle, unzoomed
    void ProcessMove(const engine::Touch& touch);
    void ProcessZoom(const engine::Touch& touch1, const engine::Touch& touch2);
    void FixPos();

    void enabled() override { Setup(); }
    void frame() override;

  private:
    static constexpr glm::vec3 basicScale{1, 1, 1};

    glm::vec2 lastTouch1{0, 0}, lastTouch2{0, 0};
    float baseW = 0, baseH = 0;

    FIELDS(TouchZoom, Component, maxScale)
    ACTIONS(Setup)
};
