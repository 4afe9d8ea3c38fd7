#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/cards/CardData.h"

// Cards as they would be. They are copies: the player's own are never touched.
namespace CardPreview {

int LevelsGained(const Card& card, const std::vector<Stuff>& books);  // up to its cap
std::shared_ptr<Card> AfterLimitBreak(const Card& card);
std::shared_ptr<Card> AfterRareUp(const Card& card);
std::vector<std::string> GainsOfRareUp(const Card& card);  // guild points, and levels of the cap or ""

// With every star, limit break, level and skill level, and a full bond. It has no asset id.
std::shared_ptr<Card> FullyGrown(const CardInformation& row);

// With what the card wears and the player's own bonuses
CardInformation::GetStatusInput StatusInput(const std::shared_ptr<Card>& card, bool countsRunes);
std::string StatsAsJson(const std::shared_ptr<Card>& card, const CardInformation& row);

}  // namespace CardPreview
