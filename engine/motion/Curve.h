#pragma once

#include <vector>

#include "engine/base/Fields.h"

namespace engine {

// A point of a curve with the slopes at which the curve arrives there and leaves.
struct CurveKey {
    float time = 0;
    float value = 0;
    float in = 0;
    float out = 0;
    FIELDS(CurveKey, void, time, value, in, out)
};

// A value over time: cubic between its keys, constant outside. Keys are in the order of their times; texts
// write them as [[time, value, in, out], …], where slopes left out are 0.
class Curve {
  public:
    Curve() = default;
    Curve(std::vector<CurveKey> keys) : keys(std::move(keys)) {}

    static Curve line();       // straight from (0, 0) to (1, 1)
    static Curve easeInOut();  // the same way with a soft start and end

    float at(float time) const;  // 0 without keys

    std::vector<CurveKey> keys;

  private:
    FIELDS(Curve, void, keys)
};

}  // namespace engine
