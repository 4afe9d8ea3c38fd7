#pragma once

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <limits>

// Ticks, positions and points that stay within 32 bits instead of wrapping around: a buff of 2147483647 ticks
// never ends, whenever it is given.
namespace LaneMath {

inline int Bounded(int64_t value) {
    return static_cast<int>(
        std::clamp<int64_t>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
inline int Sum(int a, int b) {
    return Bounded(int64_t{a} + b);
}
inline int Difference(int a, int b) {
    return Bounded(int64_t{a} - b);
}
inline int Product(int a, int b) {
    return Bounded(int64_t{a} * b);
}
inline int64_t Distance(int a, int b) {
    return std::abs(int64_t{a} - b);
}

// -1, 0 or 1.
inline int Direction(int from, int to) {
    return (to > from) - (to < from);
}

}  // namespace LaneMath
