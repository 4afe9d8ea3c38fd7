/*
 * Tweens an object's position between two points, both given in the space that `worldSpace`
 * selects.
 */
#pragma once

#include <glm/vec3.hpp>

#include "engine/motion/Tween.h"

namespace engine {

// Moves its object.
class TweenPosition : public TweenBetween<glm::vec3> {
  public:
    bool worldSpace = false;  // else relative to the parent

    static TweenPosition* begin(Object* object, float duration, const glm::vec3& position,
                                bool worldSpace = false);

    // Reads in the same space in which `setValue` writes; otherwise a tween from the present
    // position would begin with a jump.
    glm::vec3 value() const override { return worldSpace ? object()->position() : object()->localPosition(); }
    void setValue(const glm::vec3& position) override;

  private:
    FIELDS(TweenPosition, Tween, from, to, worldSpace)
};

}  // namespace engine
