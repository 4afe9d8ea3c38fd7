#pragma once

#include "engine/scene/Object.h"

// A shadow that stays on the ground below something and shrinks as that rises.
class FollowingShadow : public engine::Component {
  public:
    engine::Ref<engine::Object> Following;

    void frame() override;

  private:
    FIELDS(FollowingShadow, Component, Following)
};
