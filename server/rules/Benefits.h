// What passes, keepsakes and patronage do for a player: see world/server/Benefits.json.
#pragma once

#include <string>
#include <vector>

#include "server/game/Call.h"
#include "server/rules/Quests.h"

namespace server {

// Puts into force the benefits of the running campaigns, and of the qualifications and items that the sender
// holds now, and no others.
void updateBenefits(Call& call);

// Those in force, as the client chooses them. A parameter of -1 is any.
Benefit::List benefitsOf(const Player& player, const std::string& condition, const std::string& paramType,
                         int param1, int param2);

// The items of a battle, an expedition … with what "item_gain" benefits add.
std::vector<Stuff> boostedGains(const Player& player, std::vector<Stuff> things, const std::string& paramType,
                                int param1, int param2 = -1);

// The same for a quest, with what the bonus cards of a campaign add if they are in the team.
std::vector<Stuff> boostedLoots(const Player& player, const std::vector<Stuff>& loots, const Quest& quest,
                                const Team& team);

// For each day that has begun since the last visit, while its pass ran.
void sendDailyGiftsOfPasses(Call& call, engine::DateTime lastVisit);

void sendGiftsOfNewVIPLevels(Call& call);  // of each once

void bringPassesOfVIPLevel(Player& player);  // for good

int vipLevelOf(const Player& player);

}  // namespace server
