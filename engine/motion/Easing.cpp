/*
 * Maps a part of the time to a part of the way, by a formula in `ease` or by the curve that the
 * easing holds instead.
 */
#include "engine/motion/Easing.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

double ease(Ease form, double t) {
    const double rest = 1 - t;
    switch (form) {
        case Ease::Linear:
            return t;
        case Ease::InOutQuadratic:
            return t < 0.5 ? 2 * t * t : 1 - 2 * rest * rest;
        case Ease::InOutSine:
            return (1 - std::cos(std::numbers::pi * t)) / 2;
        case Ease::OutExponential:
            // At 1 the formula alone would stop at 1 - 2^-10, about 0.999.
            return t < 1 ? 1 - std::exp2(-10 * t) : 1;
        case Ease::OutBack: {
            constexpr double OVERSHOOT = 1.70158;  // goes a tenth too far
            // At t = 0 this is 1 + 1.70158 - 2.70158 = 0.
            return 1 + rest * rest * (OVERSHOOT - (OVERSHOOT + 1) * rest);
        }
    }
    return t;
}

}  // namespace

double Easing::at(double time) const {
    if (const Ease* known = std::get_if<Ease>(&form)) return ease(*known, time);
    return std::get<Curve>(form).at(static_cast<float>(time));
}

}  // namespace engine
