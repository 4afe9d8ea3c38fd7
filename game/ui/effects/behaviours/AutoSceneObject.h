#pragma once

#include "engine/scene/Component.h"

// Lets events and animations show, hide or destroy its object.
class AutoSceneObject : public engine::Component {
  public:
    void DestorySelf();
    void ActiveSelf();
    void DisactiveSelf();

  private:
    FIELDS(AutoSceneObject, Component)
    ACTIONS(DestorySelf, ActiveSelf, DisactiveSelf)
};
