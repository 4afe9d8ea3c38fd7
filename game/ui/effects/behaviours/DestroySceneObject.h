#pragma once

#include "engine/scene/Component.h"

// Destroys its object after it has been shown for a while, or on a call.
class DestroySceneObject : public engine::Component {
  public:
    float delaySeconds = 0;  // 0: only on a call

    void TriggerDestroy();

    void frame() override;

  private:
    float age = 0;

    FIELDS(DestroySceneObject, Component, delaySeconds)
    ACTIONS(TriggerDestroy)
};
