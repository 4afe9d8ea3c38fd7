#pragma once

#include <cmath>
#include <cstdint>
#include <limits>
#include <stdexcept>

// The three ways in which numbers become integers or lose decimals.
namespace engine {

// To the nearest integer, halves to the even neighbour. Throws outside 32 bits and for NaN.
inline int32_t toInt(double value) {
    const double rounded = std::nearbyint(value);
    if (!(rounded >= std::numeric_limits<int32_t>::min() && rounded <= std::numeric_limits<int32_t>::max()))
        throw std::overflow_error("number outside 32 bits");
    return static_cast<int32_t>(rounded);
}

// To a number of decimals, halves to the even neighbour; 0.125 to two decimals is 0.12.
inline double roundTo(double value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    const double scaled = value * scale;
    return std::isfinite(scaled) ? std::nearbyint(scaled) / scale : value;
}

// Cuts toward zero; NaN gives 0 and the rest is kept within 32 bits.
inline int32_t cut(double value) {
    if (std::isnan(value)) return 0;
    if (value <= std::numeric_limits<int32_t>::min()) return std::numeric_limits<int32_t>::min();
    if (value >= std::numeric_limits<int32_t>::max()) return std::numeric_limits<int32_t>::max();
    return static_cast<int32_t>(value);
}

}  // namespace engine
