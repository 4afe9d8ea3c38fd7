/*
 * Sets one local angle and keeps the other two.
 */
#include "game/ui/effects/tweens/ClockTweens.h"

void ClockTween::setValue(const float& degrees) {
    glm::vec3 angles = object()->localAngles();
    angles[axis] = degrees;
    object()->setLocalAngles(angles);
}
