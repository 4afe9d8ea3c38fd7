#pragma once

#include <memory>
#include <string>

#include "engine/base/Dictionary.h"
#include "game/masterdata/cards/AbilityStatus.h"

class Card;
class CardInformation;

// A card's stats as the profile shows them: whole numbers, and rates in percent. Every card is reckoned with
// the bonuses of the player who looks at it.
struct StatSheet {
    StatSheet() = default;
    StatSheet(const std::shared_ptr<Card>& card, const CardInformation& row, bool countsRunes);

    int BattlePower() const { return AbilityStatus::GetBP_Int(all); }
    // For each stat its base, with what equipment adds in blue and all else in gold.
    engine::Dictionary<std::string, std::string> Breakdown(bool invisibleZero) const;
    // By how many percent less it is hurt by each element.
    static engine::Dictionary<std::string, int> Resistances(const CardInformation& row);

    AbilityStatus::ForInt all, base, equips, other;
};
