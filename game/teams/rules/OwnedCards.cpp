/*
 * Reads the account's cards for the team rules, by asset ID or by type, and works out their full
 * stats with the player's profile; the lists it returns are new, but share the card objects.
 */
#include "game/teams/rules/OwnedCards.h"

#include <algorithm>

#include "game/userdata/ClientData.h"

namespace OwnedCards {

std::shared_ptr<Card> Find(const std::string& assetID) {
    if (assetID.empty()) return nullptr;
    const Cards& cards = ClientData::instance().myCards;
    const auto found = std::ranges::find(cards, assetID, &Card::assetID);
    return found == cards.end() ? nullptr : *found;
}

Cards OfType(CardData::Type cardType) {
    // A copy of the list, so that the filter leaves the account's own one whole.
    Cards cards = ClientData::instance().myCards;
    std::erase_if(cards, [&](const std::shared_ptr<Card>& card) {
        const Row<CardInformation> info = CardData::GetDataInfo(card->id);
        return !info || info->cardType != static_cast<int>(cardType);
    });
    return cards;
}

std::vector<std::string> AssetIDsOf(const Cards& cards) {
    std::vector<std::string> assetIDs;
    for (const auto& card : cards) assetIDs.push_back(card->assetID);
    return assetIDs;
}

AbilityStatus::ForDouble FullStatus(const std::shared_ptr<Card>& card) {
    const Row<CardInformation> info = CardData::GetDataInfo(card->id);
    // A card without a master row gets an empty status, not a failure.
    if (!info) return {};
    return info->GetStatus_all({card, true, ClientData::instance().myProfile});
}

}  // namespace OwnedCards
