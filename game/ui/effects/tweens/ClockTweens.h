// TweenClock turns its object about the z axis, TweenClockY about the y axis. Both go from `from` to *minus*
// `to` degrees, so that a positive angle runs clockwise.
#pragma once

#include "engine/motion/Tween.h"

class ClockTween : public engine::TweenBetween<float> {
  public:
    float value() const override { return object()->localAngles()[axis]; }
    void setValue(const float& degrees) override;

  protected:
    explicit ClockTween(int axis) : axis(axis) {}
    void update(float factor, bool) override { setValue(from * (1 - factor) - to * factor); }

  private:
    const int axis;
};

class TweenClock : public ClockTween {
  public:
    TweenClock() : ClockTween(2) {}

    static TweenClock* Begin(engine::Object* object, float duration, float angle) {
        return beginTo<TweenClock>(object, duration, angle);
    }

  private:
    FIELDS(TweenClock, Tween, from, to)
};

class TweenClockY : public ClockTween {
  public:
    TweenClockY() : ClockTween(1) {}

    static TweenClockY* Begin(engine::Object* object, float duration, float angle) {
        return beginTo<TweenClockY>(object, duration, angle);
    }

  private:
    FIELDS(TweenClockY, Tween, from, to)
};
