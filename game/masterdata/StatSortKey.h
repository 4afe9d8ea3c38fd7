#pragma once

#include <string>

#include "game/masterdata/cards/AbilityStatus.h"

// How lists of cards and equipment are sorted by a stat: the kind of stat that a sort type names, and the
// value that is compared and shown.
enum class StatSortKey { None, BaseStatistic, Rate, BattlePower };

StatSortKey statSortKey(const std::string& sortType);
double valueForSort(const AbilityStatus::ForDouble& status, StatSortKey kind, const std::string& sortType);
