// What a quest asks and gives, whether it is fought or cleared without a battle.
#pragma once

#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/apidata/BattleResult.h"
#include "server/game/Call.h"

namespace server {

using Quest = BattleMapInformation;

Row<Quest> findQuest(int areaID, int questID);  // refuses an unknown one
Team& ownTeam(Player& player, const std::string& type, int id);

// Refuses unless the quest is open and the player has the plays and action points for it.
void requirePlayable(Call& call, const Quest& quest, int times = 1);
void requireOpen(Call& call, const Quest& quest, int times = 1);  // the same, whatever it costs

// A player who is past a scene of the main story has seen it, even if the story has gained it since.
void passEarlierScenes(Player& player);

bool isContest(const Quest& quest);  // against another player's team or a boss of all players

std::vector<Stuff> drawLoots(const Quest& quest);

// Takes the quest's price and gives its rewards. `stars` are StarConditions.
BattleResult winQuest(Call& call, const Quest& quest, const Team& team, const std::vector<int>& stars,
                      const std::vector<Stuff>& loots);

}  // namespace server
