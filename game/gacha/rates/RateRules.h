#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "game/masterdata/records/Stuff.h"
#include "game/net/apidata/GachaRateInfo.h"

class GachaInfo;
class SerialDataInfo;

// How the chances of a gacha are told.
namespace RateRules {

Stuff RewardOf(const GachaRateInfo& rate);
std::string RowPercent(double probability);  // cut to three decimals: never more than it is
std::string SumPercent(double probability);  // rounded
// Sorted downwards: cards before equipment before items, the rarest first, else in the order of the list.
std::string RowKey(const SerialDataInfo& thing, int index);

using Sums = engine::Dictionary<int, double>;  // by rarity, in the order in which they were met

// Which draws of a pull use the normal table, and which the ensured one.
std::string NormalHint(const GachaInfo& gacha, bool hasEnsured);
std::string EnsuredHint(const GachaInfo& gacha);

}  // namespace RateRules
