#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"

// What the player puts on sums of the dice or on runners, counted in units of so many coins.
namespace Stakes {

struct Stake {
    std::string on;
    int units = 0;
};
using Bet = engine::Dictionary<std::string, int>;

// Empty, and so not to be sent, if nothing is staked or if any stake weighs more than `limit`.
Bet Collect(const std::vector<Stake>& stakes, int limit, int unitWeight = 1);

int MostUnits(int limitInCoins, int unitPrice);
float ShownPay(float pay);  // cut to two decimals

}  // namespace Stakes
