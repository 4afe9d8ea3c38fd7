// The points that players earn in a campaign, their places, and the rewards for both, which come by mail.
#pragma once

#include "game/masterdata/records/Ranking.h"
#include "game/net/apidata/RankingKnight.h"
#include "server/rules/Campaigns.h"
#include "server/rules/OtherPlayers.h"

namespace server {

UIDs playersByRank(Call& call, const Campaign& campaign);
Ranking rankingOf(Call& call, const Campaign& campaign,
                  const Player& player);  // rank 0 before the first battle

// A guild has the points of its present members.
std::vector<RankingKnight> guildsByRank(Call& call, const Campaign& campaign);
void sendGuildRankings(Call& call);

// Gives the sender points or takes some, and notes that in the result of the battle.
void score(Call& call, const Campaign& campaign, const Team& team, int points, BattleResult& result);
void scoreVictory(Call& call, const Quest& quest, const Team& team, BattleResult& result);

// Once for each campaign that is over and in which somebody took part.
void rewardFinalPlaces(Call& call);

}  // namespace server
