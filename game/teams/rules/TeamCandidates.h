#pragma once

#include <string>
#include <vector>

#include "game/masterdata/cards/CardData.h"

// Which of the player's cards the card selector offers for a team.
namespace TeamCandidates {

using AssetIDs = std::vector<std::string>;

inline constexpr int NO_CAP = -1;

// For the slot of `team` that holds `selectCard` (none: an empty one). Teammates are offered, to change
// places, but no second copy of theirs. Under a cap a newcomer must fit into what the others leave.
AssetIDs ForSlot(const Card* selectCard, const AssetIDs& team, CardData::Type cardType, int costMax = NO_CAP);

// For choosing all members at once.
AssetIDs ForWholeTeam(int costMax = NO_CAP);

}  // namespace TeamCandidates
