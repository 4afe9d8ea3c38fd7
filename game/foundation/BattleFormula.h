#pragma once

#include <cstdint>
#include <utility>

#include "engine/base/Rounding.h"

// The numeric ground of every battle: its one random generator and its rounding. A battle is repeated exactly
// from its seed, so nothing but battle rules may draw here between InitRandomSeed and the battle's end.
namespace BattleFormula {

extern int randomSeed;
extern int randomTableCursor;  // calls of the helpers below since the last seeding

void InitRandomSeed(int serverSeed);
void ResetRandomSystem();

// The bounds may come in either order. Drawing before the first seeding throws.
double RandomRange_double(double min, double max);  // with both bounds
float RandomRange_float(float min, float max);      // with both bounds
int RandomRange_int(int min, int max);              // without the larger bound, unless both are equal
int NextBelow(int count);                           // for Shuffle: one sample, not counted as a call

template <class List>
void Shuffle(List& list) {
    ++randomTableCursor;
    for (int count = static_cast<int>(list.size()); count > 1;) {
        const int chosen = NextBelow(count--);
        std::swap(list[chosen], list[count]);
    }
}

// To the nearest integer, halves to the even one; throws outside 32 bits and for NaN.
inline int ToInt(double val) {
    return engine::toInt(val);
}

inline float ToFloat(double val) {
    return static_cast<float>(val);
}

}  // namespace BattleFormula
