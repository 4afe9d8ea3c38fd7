/*
 * Guards a team's type against a second, different value and sums the cost of its cards.
 */
#include "game/masterdata/records/Team.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/records/Card.h"

void Team::SetTeamType(const std::string& value) {
    if (type.empty())
        type = value;
    else if (type != value)
        engine::logError("Why change Team.type !? Need record stack or log.");
}

// Empty slots and ids that match none of the player's cards add nothing, so a team of another
// account's cards can come to 0.
int Team::GetTotalCost() const {
    auto& cards = player().myCards();
    int cost = 0;
    for (const std::string& assetID : member) {
        if (assetID.empty()) continue;
        auto card = std::ranges::find(cards, assetID, [](const auto& card) { return card->assetID; });
        if (card != cards.end()) cost += (*card)->GetCost();
    }
    return cost;
}
