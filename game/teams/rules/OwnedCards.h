#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/Card.h"

// The player's cards as teams see them.
namespace OwnedCards {

using Cards = std::vector<std::shared_ptr<Card>>;

std::shared_ptr<Card> Find(const std::string& assetID);  // none for "" and for what the player doesn't own
Cards OfType(CardData::Type cardType);                   // by their master rows, in the player's order
std::vector<std::string> AssetIDsOf(const Cards& cards);

// With equipment, titles and all else that the account adds.
AbilityStatus::ForDouble FullStatus(const std::shared_ptr<Card>& card);

}  // namespace OwnedCards
