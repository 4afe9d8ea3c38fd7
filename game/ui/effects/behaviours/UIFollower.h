#pragma once

#include "engine/scene/Object.h"

// Keeps its object where another one is, wherever that stands in the tree.
class UIFollower : public engine::Component {
  public:
    engine::Ref<engine::Object> target;

    void lateFrame() override;

  private:
    FIELDS(UIFollower, Component, target)
};
