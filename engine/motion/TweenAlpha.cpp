/*
 * Reads and writes the alpha of the object's `Tinted`; without one it reads 1 and writes nothing.
 */
#include "engine/motion/TweenAlpha.h"

namespace engine {

float TweenAlpha::value() const {
    const Tinted* target = object()->get<Tinted>();
    return target ? target->alpha() : 1;
}

void TweenAlpha::setValue(const float& alpha) {
    if (Tinted* target = object()->get<Tinted>()) target->setAlpha(alpha);
}

}  // namespace engine
