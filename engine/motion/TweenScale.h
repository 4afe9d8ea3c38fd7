/*
 * Tweens the local scale of an object, each axis by itself.
 */
#pragma once

#include <glm/vec3.hpp>

#include "engine/motion/Tween.h"

namespace engine {

// Grows and shrinks its object.
class TweenScale : public TweenBetween<glm::vec3> {
  public:
    // Both ends are the unscaled size unless set, since the zeros of the base class would shrink
    // the object to nothing.
    TweenScale() { from = to = glm::vec3(1); }

    static TweenScale* begin(Object* object, float duration, const glm::vec3& scale) {
        return beginTo<TweenScale>(object, duration, scale);
    }

    glm::vec3 value() const override { return object()->localScale(); }
    void setValue(const glm::vec3& scale) override { object()->setLocalScale(scale); }

  private:
    FIELDS(TweenScale, Tween, from, to)
};

}  // namespace engine
