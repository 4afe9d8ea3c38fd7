/*
 * Adds stakes up into a bet, and converts limits and payout rates.
 */
#include "game/events/fair/rules/Stakes.h"

#include <cmath>

#include "engine/base/Rounding.h"

namespace Stakes {

Bet Collect(const std::vector<Stake>& stakes, int limit, int unitWeight) {
    Bet bet;
    for (const Stake& stake : stakes) {
        // One stake over the limit voids the whole bet; 64 bits keep the product from overflowing.
        if (int64_t{stake.units} * unitWeight > limit) return {};
        if (stake.units > 0) bet[stake.on] += stake.units;
    }
    return bet;
}

int MostUnits(int limitInCoins, int unitPrice) {
    // Rounds down: 1000 coins at 300 each allow 3 units.
    return unitPrice == 0 ? 0 : limitInCoins / unitPrice;
}

float ShownPay(float pay) {
    // In double precision 1.15f would come out as 1.14.
    const float hundredths = pay * 100;
    return static_cast<float>(engine::cut(std::floor(hundredths))) / 100;
}

}  // namespace Stakes
