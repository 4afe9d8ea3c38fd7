#pragma once

#include <variant>

#include "engine/motion/Curve.h"

namespace engine {

enum class Ease { Linear, InOutQuadratic, InOutSine, OutExponential, OutBack };
ENUM_NAMES(Ease, Linear, InOutQuadratic, InOutSine, OutExponential, OutBack)

// How a movement spreads its way over its time: one of the known forms, or a curve.
class Easing {
  public:
    Easing(Ease form = Ease::Linear) : form(form) {}
    Easing(Curve curve) : form(std::move(curve)) {}

    // Which part of the way lies behind after a part of the time, both from 0 to 1; on the way it may leave
    // these bounds.
    double at(double time) const;

  private:
    std::variant<Ease, Curve> form;
};

}  // namespace engine
