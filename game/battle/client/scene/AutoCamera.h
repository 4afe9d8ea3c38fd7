#pragma once

#include "engine/scene/Component.h"

// Keeps its object at the middle of the fight, and near enough to a boss to show it whole. The camera hangs
// below it, since a shake puts the camera's own object back to where the first one found it.
class AutoCamera : public engine::Component {
  public:
    void lateFrame() override;

  private:
    float farthestFromBoss = 4.6f;

    FIELDS(AutoCamera, engine::Component, farthestFromBoss)
};
