/*
 * Finds the new index first and then derives from it which arrows lead on.
 */
#include "game/lobby/rules/CharacterStepping.h"

#include <algorithm>

#include "engine/base/Random.h"

namespace CharacterStepping {

namespace {

int IndexAfter(int index, int count, int pick, int mode) {
    // Also catches a count of 0, so the division for Wrap below can't be by zero.
    if (index < 0 || index >= count || pick == First) return 0;
    if (pick == Any) return engine::generalRandom().range(0, count);
    if (pick != Previous && pick != Next) return index;
    const int stepped = pick == Next ? index + 1 : index - 1;
    // Adding count keeps the sum from being negative: from 0 back among 4 gives (-1 + 4) % 4 = 3.
    if (mode == Wrap) return (stepped + count) % count;
    if (mode == Stop) return std::clamp(stepped, 0, count - 1);
    return stepped < 0 || stepped >= count ? 0 : stepped;
}

}  // namespace

Position Step(Position from, int count, int pick, int mode) {
    const int index = IndexAfter(from.index, count, pick, mode);
    // An empty list also counts as OnlyOne, so neither arrow shows.
    if (count <= 1) return {index, OnlyOne};
    if (mode == Wrap) return {index, InBetween};
    if (mode != Stop) return {index, from.status};
    return {index, index == 0 ? AtFirst : index == count - 1 ? AtLast : InBetween};
}

}  // namespace CharacterStepping
