#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/records/PlayerData.h"

// The cards that stand for a player: on the profile, as a supporter and in the lobby. Without a list of
// cards, the player's own are meant.
namespace CardsOnShow {

using Cards = std::vector<std::shared_ptr<Card>>;

// Where no card was chosen, the configured one; no memory card.
std::shared_ptr<Card> GetRepresentCard(const UserInfo& profile, SupportTime timing,
                                       const Cards* cardList = nullptr, bool isMemoryCard = false);
// The main card takes the place of one that the player doesn't own. False if there is neither.
bool SetRepresentCard(UserInfo& profile, SupportTime timing, const std::string& assetID,
                      bool isMemoryCard = false);

// The lobby is never left empty: the main card steps in.
void SetLobbyDisplay(UserInfo& profile, const std::vector<std::string>& assets);
const std::vector<std::string>& GetLobbyDisplayAssetIDs(UserInfo& profile, const Card* mainCard = nullptr);
Cards GetLobbyDisplayCards(UserInfo& profile,
                           const Cards* refList = nullptr);  // null for one that is missing

}  // namespace CardsOnShow
