/*
 * Tweens all four parts of a colour together, so alpha changes along with the rest.
 */
#pragma once

#include <glm/vec4.hpp>

#include "engine/motion/Tinted.h"
#include "engine/motion/Tween.h"

namespace engine {

// Colours the widget or skeleton of its object.
class TweenColour : public TweenBetween<glm::vec4> {
  public:
    // Both ends are opaque white unless set, since the zeros of the base class would be
    // transparent black.
    TweenColour() { from = to = glm::vec4(1); }

    static TweenColour* begin(Object* object, float duration, const glm::vec4& colour) {
        return beginTo<TweenColour>(object, duration, colour);
    }

    glm::vec4 value() const override;
    void setValue(const glm::vec4& colour) override;

  private:
    FIELDS(TweenColour, Tween, from, to)
};

}  // namespace engine
