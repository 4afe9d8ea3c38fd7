// What a player has, gets and pays.
#pragma once

#include <vector>

#include "server/game/Call.h"

namespace server {

// Of an item. The free gem stands for all gems, a paid one for the paid ones.
int amountOf(const Player& player, int id);

Card* findCard(const Player& player, const std::string& assetID);  // nullptr: not this player's
Card& ownCard(const Player& player, const std::string& assetID);   // refuses instead

// Refuses if there is too little. Free gems go before paid ones.
void pay(Call& call, int id, int64_t amount);
void pay(Call& call, const std::vector<Stuff>& price, int times = 1);

// Refuses to sell more than one may hold. What is given arrives all the same.
void requireRoomOnStack(const Player& player, const Stuff& thing);

// Gives things of any kind to the sender and returns them as they arrived: a card that the player already
// has comes as that card's item. A qualification's amount is its minutes; a hundred years are for good.
std::vector<Stuff> grant(Call& call, const std::vector<Stuff>& things);

}  // namespace server
