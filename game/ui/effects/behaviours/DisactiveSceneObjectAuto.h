#pragma once

#include "engine/scene/Component.h"

// Hides its object a while after each showing.
class DisactiveSceneObjectAuto : public engine::Component {
  public:
    float Life = 2;  // seconds

    void enabled() override { age = 0; }
    void frame() override;

  private:
    float age = 0;

    FIELDS(DisactiveSceneObjectAuto, Component, Life)
};
