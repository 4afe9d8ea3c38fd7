#pragma once

#include "engine/scene/Component.h"

// Gives an effect its lifetime, the moment of its hit, and the player's volume for its sounds.
class AutoDelete : public engine::Component {
  public:
    float LifeTime = 3;
    float HitTime = 0;
    bool IsHit = false;

    void started() override;
    void lateFrame() override;

  private:
    float time = 0;

    FIELDS(AutoDelete, Component, LifeTime, HitTime)
};
