/*
 * Turns the wheel frame by frame, slowing from nearly 1440 degrees a second to a steady 360.
 */
#include "game/events/fair/rules/WheelTurn.h"

#include <algorithm>

float WheelTurn::Step(float frameTime) {
    slowingLeft = std::max(0.0f, slowingLeft - frameTime);
    const float step = std::min(360 * (1 + slowingLeft) * (1 + slowingLeft) * frameTime, angleLeft);
    angleLeft -= step;
    hasStopped = angleLeft <= 0;
    return step;
}
