#pragma once

#include "engine/motion/Tinted.h"
#include "engine/motion/Tween.h"

namespace engine {

// Fades the widget, panel or skeleton of its object.
class TweenAlpha : public TweenBetween<float> {
  public:
    TweenAlpha() { from = to = 1; }

    static TweenAlpha* begin(Object* object, float duration, float alpha) {
        return beginTo<TweenAlpha>(object, duration, alpha);
    }

    float value() const override;
    void setValue(const float& alpha) override;

  private:
    FIELDS(TweenAlpha, Tween, from, to)
};

}  // namespace engine
