// Experience of players and cards, and the action points that go with the player's level.
#pragma once

#include "server/game/Call.h"

namespace server {

int highestPlayerLevel();
int levelOf(const Player& player);

// Both return what was gained: experience ends at the level cap. A new player level fills the action points.
int gainExperience(Player& player, int amount);
int gainExperience(Call& call, Card& card, int amount);
int gainBond(Call& call, Card& card, int amount);

int mostActionPoints(const Player& player);
double actionPoints(const Player& player);  // with those that have come back by now
void addActionPoints(Player& player, int amount);
void requireActionPoints(const Player& player, int64_t amount);

}  // namespace server
