/*
 * Reads and writes the colour of the object's `Tinted`; without one it reads white and writes
 * nothing.
 */
#include "engine/motion/TweenColour.h"

namespace engine {

glm::vec4 TweenColour::value() const {
    const Tinted* target = object()->get<Tinted>();
    return target ? target->colour() : glm::vec4(1);
}

void TweenColour::setValue(const glm::vec4& colour) {
    if (Tinted* target = object()->get<Tinted>()) target->setColour(colour);
}

}  // namespace engine
