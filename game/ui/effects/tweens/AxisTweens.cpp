/*
 * Swaps one coordinate into the current local position and writes it back whole.
 */
#include "game/ui/effects/tweens/AxisTweens.h"

void AxisTween::setValue(const float& coordinate) {
    glm::vec3 position = object()->localPosition();
    position[axis] = coordinate;
    object()->setLocalPosition(position);
}
