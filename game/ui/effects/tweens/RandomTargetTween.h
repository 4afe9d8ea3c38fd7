#pragma once

#include "engine/motion/Tween.h"

// Base of the tweens of one coordinate. With `isRandom` each run draws its end value between minus and plus
// the one before.
class RandomTargetTween : public engine::TweenBetween<float> {
  public:
    bool isRandom = false;

  protected:
    void update(float factor, bool finished) override;

  private:
    bool mHasChanged = false;  // this run has drawn

    FIELDS(RandomTargetTween, Tween, from, to, isRandom)
};
