#pragma once

#include "engine/scene/Component.h"

// Tells those who wait for it that an effect has struck: when its animation says so, or after `HitTime`.
class EffectController : public engine::Component {
  public:
    float HitTime = 1.5f;
    bool IsSingleton = false;  // spare
    bool isHit = false;

    void OnHit() { isHit = true; }

    void frame() override;

  private:
    float age = 0;

    FIELDS(EffectController, Component, IsSingleton, HitTime)
    ACTIONS(OnHit)
};
