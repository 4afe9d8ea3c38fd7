#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Marks an object that may shake the camera.
class CameraImpulseSource : public Component {
  public:
    float strength = 1;

  private:
    FIELDS(CameraImpulseSource, Component, strength)
};

}  // namespace engine
