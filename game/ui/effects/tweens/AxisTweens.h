// TweenX, TweenY and TweenZ move their object along one axis of its parent and leave the others alone.
#pragma once

#include "game/ui/effects/tweens/RandomTargetTween.h"

// Does the work for all three: the index picks the coordinate that value() reads and setValue()
// writes, 0 for x, 1 for y and 2 for z.
class AxisTween : public RandomTargetTween {
  public:
    float value() const override { return object()->localPosition()[axis]; }
    void setValue(const float& coordinate) override;

  protected:
    // The index goes unchecked into the vector's index operator, so it must lie between 0 and 2.
    explicit AxisTween(int axis) : axis(axis) {}

  private:
    const int axis;
};

class TweenX : public AxisTween {
  public:
    TweenX() : AxisTween(0) {}

    // The new point is a coordinate, not a distance: without isRandom, an object at 30 that is
    // given 100 ends at 100, not at 130.
    static TweenX* Begin(engine::Object* object, float duration, float newPoint) {
        return beginTo<TweenX>(object, duration, newPoint);
    }

  private:
    FIELDS(TweenX, RandomTargetTween)
};

class TweenY : public AxisTween {
  public:
    TweenY() : AxisTween(1) {}

    static TweenY* Begin(engine::Object* object, float duration, float newPoint) {
        return beginTo<TweenY>(object, duration, newPoint);
    }

  private:
    FIELDS(TweenY, RandomTargetTween)
};

class TweenZ : public AxisTween {
  public:
    TweenZ() : AxisTween(2) {}

    static TweenZ* Begin(engine::Object* object, float duration, float newPoint) {
        return beginTo<TweenZ>(object, duration, newPoint);
    }

  private:
    FIELDS(TweenZ, RandomTargetTween)
};
