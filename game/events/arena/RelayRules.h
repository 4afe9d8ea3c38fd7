#pragma once

#include "game/masterdata/quests/BattleMapData.h"

// The rules for a team that fights several battles. The k-th place of the player's side on the map is the
// team's slot k, and names its battle; "" is an empty slot.
namespace RelayRules {

using AssetIDs = std::vector<std::string>;

bool HasMemberInEachBattle(const AssetIDs& members, const BattleMapInformation& map);
// Every battle gets a card before any gets a second one. Empty places among the cards don't count.
AssetIDs Deal(AssetIDs cards, const BattleMapInformation& map);
// Judges the team as it would be. A card that is in it already leaves its old slot.
bool AllowsPick(AssetIDs members, int slot, const std::string& assetID, const BattleMapInformation& map);

}  // namespace RelayRules
