#pragma once

#include "engine/scene/Component.h"

// Keeps its object at the middle of the fight. The camera hangs below it, since a shake puts the camera's own
// object back to where the first one found it.
class AutoCamera : public engine::Component {
  public:
    void lateFrame() override;

  private:
    FIELDS(AutoCamera, engine::Component)
};
