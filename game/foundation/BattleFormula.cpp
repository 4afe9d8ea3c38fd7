/*
 * Draws numbers from one seeded generator and counts the calls. Each result depends on all draws
 * before it, so an added, dropped or moved call changes the rest of the battle.
 */
#include "game/foundation/BattleFormula.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "engine/base/Random.h"

namespace BattleFormula {

int randomSeed = 0;
int randomTableCursor = 0;

namespace {

std::optional<engine::SeededRandom> _random;

}  // namespace

void InitRandomSeed(int serverSeed) {
    randomSeed = serverSeed;
    randomTableCursor = 0;
    _random.emplace(serverSeed);
}

// Leaves the generator as it is; only InitRandomSeed replaces it.
void ResetRandomSystem() {
    randomSeed = 0;
    randomTableCursor = 0;
}

double RandomRange_double(double min, double max) {
    ++randomTableCursor;
    const double low = std::min(min, max);
    const double high = std::max(min, max);
    const double value = low + (high - low) * _random.value().next();
    // Equal bounds end here, after a sample has been used up all the same.
    if (high - value <= std::numeric_limits<double>::denorm_min()) return high;
    return std::clamp(value, low, high);
}

float RandomRange_float(float min, float max) {
    return ToFloat(RandomRange_double(min, max));
}

int RandomRange_int(int min, int max) {
    ++randomTableCursor;
    return _random.value().next(std::min(min, max), std::max(min, max));
}

// Shuffle counts itself once: five entries take four samples but move the cursor by 1.
int NextBelow(int count) {
    return _random.value().next(count);
}

}  // namespace BattleFormula
