/*
 * Turns a campaign's benefits into a list with one entry for each bonus card.
 */
#include "game/events/campaign/BonusCards.h"

#include <algorithm>

#include "game/foundation/BattleFormula.h"
#include "game/userdata/LookUp.h"

int BonusCard::Percent() const {
    // Only the part above 1 counts: a rate of 1.25 gives 25.
    return BattleFormula::ToInt(static_cast<double>(rate - 1) * 100);
}

std::vector<BonusCard> BonusCard::Of(const Benefit::List& benefits) {
    std::vector<BonusCard> cards;
    for (const auto& benefit : benefits) {
        const int itemID = benefit->paramArray3.empty() ? 0 : benefit->paramArray3.front();
        for (const int cardID : benefit->paramArray4)
            if (!LookUp::first(cards, &BonusCard::cardID, cardID))
                cards.push_back({cardID, benefit->rate, itemID});
    }
    // The sort is stable, so cards with equal rates keep the order of the benefits.
    std::ranges::stable_sort(cards, std::greater(), &BonusCard::rate);
    return cards;
}
