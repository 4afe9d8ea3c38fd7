#pragma once

#include <string>

#include "game/masterdata/config/CurveAbilityData.h"

// Where a card stands on one curve of the library's rewards. Each is none if no row qualifies.
struct RewardSteps {
    Row<CurveAbilityInformation> current, next, best;

    RewardSteps() = default;
    RewardSteps(const Rows<CurveAbilityInformation>& curve, int progress, int mostProgress);

    int NextOrdinal() const;  // else that of the last one earned, else 0
};

// What a reward adds, as a line of text; "" for none.
std::string GetCurveAbilityDataString(const CurveAbilityInformation* reward);
