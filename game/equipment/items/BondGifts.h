// Which items raise a card's bond, and by how much.
#pragma once

#include <string>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharInfoData.h"
#include "game/masterdata/things/ItemData.h"

namespace BondGifts {

struct Value {
    int points = 0;
    std::string hintKey;  // the caption that tells why it is more than usual; empty: it isn't
};

int favoriteChangePoint();  // the factor of a favourite

// An item with a rule is offered only where the rule holds. Without `usages` any kind will do.
bool IsOffered(const ItemInformation& item, const CardInformation* card,
               const std::vector<ItemUsageType>& usages);
// A rule that holds takes the place of the favourite's factor.
Value GetKizunaValue(const ItemInformation& item, const CardInformation* card,
                     const CharInfoInformation* character);

}  // namespace BondGifts
