/*
 * Starts position tweens and writes their values, in the world or relative to the parent.
 */
#include "engine/motion/TweenPosition.h"

namespace engine {

TweenPosition* TweenPosition::begin(Object* object, float duration, const glm::vec3& position,
                                    bool worldSpace) {
    // This has to come before `beginTo`, which reads the start value in the space chosen here.
    object->getOrAdd<TweenPosition>()->worldSpace = worldSpace;
    return beginTo<TweenPosition>(object, duration, position);
}

void TweenPosition::setValue(const glm::vec3& position) {
    if (worldSpace)
        object()->setPosition(position);
    else
        object()->setLocalPosition(position);
}

}  // namespace engine
