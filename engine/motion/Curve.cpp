/*
 * Evaluates a cubic Hermite curve: `at` finds the keys around a time and blends their values and
 * slopes; before the first and after the last key it holds their values.
 */
#include "engine/motion/Curve.h"

#include <algorithm>

namespace engine {

Curve Curve::line() {
    return Curve({{0, 0, 1, 1}, {1, 1, 1, 1}});
}

Curve Curve::easeInOut() {
    return Curve({{0, 0, 0, 0}, {1, 1, 0, 0}});
}

float Curve::at(float time) const {
    if (keys.empty()) return 0;
    // This is the first key later than `time`, so `length` is above 0 even where keys share a
    // time.
    const auto next = std::ranges::upper_bound(keys, time, {}, &CurveKey::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;

    const CurveKey& from = *std::prev(next);
    const float length = next->time - from.time;
    const float t = (time - from.time) / length;
    const float s = 1 - t;
    return from.value * (1 + 2 * t) * s * s + next->value * (3 - 2 * t) * t * t +
           length * t * s * (from.out * s - next->in * t);
}

}  // namespace engine
