#pragma once

#include <algorithm>

#include "engine/motion/Tween.h"

// Base of the tweens whose value stays between both ends even where the curve overshoots.
class ClampedTween : public engine::TweenBetween<float> {
  protected:
    void update(float factor, bool) override {
        setValue(factor >= 1 ? to : from + std::max(factor, 0.0f) * (to - from));
    }

  private:
    FIELDS(ClampedTween, Tween, from, to)
};
