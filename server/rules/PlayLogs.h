// The counts of limited things: plays of a quest, purchases, draws.
#pragma once

#include "game/masterdata/records/PlayLogLimit.h"
#include "server/accounts/Player.h"

namespace server {

int usesOf(const Player& player, const std::string& key);
void countUses(Player& player, const std::string& key, EndTimeType period, int times = 1);
void countUses(Player& player, const PlayLogLimit& limit, int times = 1);

void requireUsesLeft(const Player& player, const PlayLogLimit& limit, int times = 1);
void useUp(Player& player, const PlayLogLimit& limit, int times = 1);  // refuses beyond the limit

void forgetEndedPeriods(Player& player, engine::DateTime lastVisit, engine::DateTime now);

}  // namespace server
