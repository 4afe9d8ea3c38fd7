/*
 * Checks, snaps, wraps and converts numbers; the vector forms treat each axis on its own.
 */
#include "game/foundation/MathHelpers.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace MiscUtilities {

bool IsInvalidVector(const glm::vec3& test_target) {
    return IsInvalidFloat(test_target.x) || IsInvalidFloat(test_target.y) || IsInvalidFloat(test_target.z);
}

float SnapToStep(float subject, float min, float max, int steps) {
    // The bounds may come in either order.
    const auto [low, high] = std::minmax({min, max});
    // Without steps or without a range, the divisions below would divide by zero.
    if (steps == 0 || low == high) return low;
    const float step = (high - low) / static_cast<float>(steps);
    // From 0 to 10 in 4 steps, step is 2.5: a subject of 6 lies 2.4 steps up, is rounded to 2 and
    // gives 5.
    return low + step * std::nearbyint((subject - low) / step);
}

float TruncateWithBase(float targetNumber, float baseNumber) {
    // Rounds down below zero too: -7 with base 5 gives -10.
    return std::floor(targetNumber / baseNumber) * baseNumber;
}

glm::vec3 ClampVector(const glm::vec3& source, const glm::vec3& lower_bound, const glm::vec3& upper_bound) {
    return glm::clamp(source, lower_bound, upper_bound);
}

glm::vec3 RandomVector(const glm::vec3& lower_bound, const glm::vec3& upper_bound) {
    glm::vec3 result;
    for (int i = 0; i < 3; ++i) result[i] = engine::generalRandom().range(lower_bound[i], upper_bound[i]);
    return result;
}

float WrapDegree(float raw) {
    // First brings the angle into one turn from 0, then moves the upper half below zero: -190
    // becomes 170 and stays, 270 becomes -90.
    const float turned = raw < 0 || raw >= 360 ? raw - std::floor(raw / 360) * 360 : raw;
    return turned > 180 ? turned - 360 : turned;
}

void WrapEulerAngle(glm::vec3& euler) {
    for (int i = 0; i < 3; ++i) euler[i] = WrapDegree(euler[i]);
}

int WrapInt(int subject, int intervalMax, int intervalMin) {
    if (intervalMax < 0 || intervalMin < 0) {
        engine::logWarning("Positive integer only!!");
        return 0;
    }
    if (intervalMin != 0) {
        engine::logWarning("Not implemented yet!!");
        return 0;
    }
    // A maximum of 0 means no wrapping, and would divide by zero below.
    if (intervalMax == 0) return subject;
    const int rest = subject % intervalMax;
    // The remainder has the sign of the subject: -1 with a maximum of 5 leaves -1, which becomes
    // 4.
    return rest < 0 ? rest + intervalMax : rest;
}

uint8_t ToByte(float f) {
    // The clamp keeps the product within a byte, and the cast cuts off the fraction: 0.5 gives
    // 127.
    return static_cast<uint8_t>(std::clamp(f, 0.0f, 1.0f) * 255);
}

std::string ToRGBHex(glm::vec4 c) {
    // Alpha is left out.
    return engine::compose("{0:X2}{1:X2}{2:X2}", ToByte(c.r), ToByte(c.g), ToByte(c.b));
}

}  // namespace MiscUtilities
