/*
 * Filters the player's cards for the card selector, keeping their order and leaving the team
 * untouched. ForSlot first gathers the ids and costs of the teammates who stay, then tests each
 * card against them. ForWholeTeam drops only cards that exceed the cap on their own.
 */
#include "game/teams/rules/TeamCandidates.h"

#include "game/teams/rules/OwnedCards.h"

namespace TeamCandidates {

AssetIDs ForSlot(const Card* selectCard, const AssetIDs& team, CardData::Type cardType, int costMax) {
    const OwnedCards::Cards cards = OwnedCards::OfType(cardType);
    const bool isUnit = cardType == CardData::Type::Unit;

    std::vector<int> teammates;
    int costLeft = costMax;
    for (const auto& card : cards) {
        // The selected card's cost comes free: with a cap of 20 and other teammates at 6 and 5, a
        // newcomer may cost 9.
        if (!isAmong(card->assetID, team) || (selectCard && card->assetID == selectCard->assetID)) continue;
        teammates.push_back(card->id);
        costLeft -= card->GetCost();
    }

    const auto isOffered = [&](const Card& card) {
        // A sole memory card is offered for its own slot, or the selector would be empty.
        if (selectCard && card.id == selectCard->id)
            return card.assetID != selectCard->assetID || (!isUnit && cards.size() == 1);
        const bool isLeader = isUnit && !team.empty() && card.assetID == team.front();
        if (!selectCard && isLeader) return false;
        // Compares ids to spot a second copy, then asset IDs to let the teammate itself through.
        if (isAmong(card.id, teammates)) return isAmong(card.assetID, team);
        return costMax == NO_CAP || card.GetCost() <= costLeft;
    };

    AssetIDs offered;
    for (const auto& card : cards)
        if (isOffered(*card)) offered.push_back(card->assetID);
    return offered;
}

AssetIDs ForWholeTeam(int costMax) {
    OwnedCards::Cards cards = OwnedCards::OfType(CardData::Type::Unit);
    if (costMax != NO_CAP) std::erase_if(cards, [&](const auto& card) { return card->GetCost() > costMax; });
    return OwnedCards::AssetIDsOf(cards);
}

}  // namespace TeamCandidates
