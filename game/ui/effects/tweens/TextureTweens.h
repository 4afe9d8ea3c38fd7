// TweenU, TweenV and TweenUV scroll the texture of the picture on their object: they move the rectangle that
// it shows and keep its size.
#pragma once

#include <glm/vec2.hpp>

#include "game/ui/effects/tweens/RandomTargetTween.h"

class TweenU : public RandomTargetTween {
  public:
    static TweenU* Begin(engine::Object* object, float duration, float newPoint) {
        return beginTo<TweenU>(object, duration, newPoint);
    }

    float value() const override;
    void setValue(const float& point) override;

  private:
    FIELDS(TweenU, RandomTargetTween)
};

class TweenV : public RandomTargetTween {
  public:
    static TweenV* Begin(engine::Object* object, float duration, float newPoint) {
        return beginTo<TweenV>(object, duration, newPoint);
    }

    float value() const override;
    void setValue(const float& point) override;

  private:
    FIELDS(TweenV, RandomTargetTween)
};

class TweenUV : public engine::TweenBetween<glm::vec2> {
  public:
    static TweenUV* Begin(engine::Object* object, float duration, glm::vec2 newPoint) {
        return beginTo<TweenUV>(object, duration, newPoint);
    }

    glm::vec2 value() const override;
    void setValue(const glm::vec2& point) override;

  private:
    FIELDS(TweenUV, Tween, from, to)
};
