// The rows of the point table: passes that fill up every day, and what gems buy more of.
#pragma once

#include <string>
#include <vector>

#include "game/masterdata/records/PlayLogLimit.h"
#include "game/masterdata/things/DefPointData.h"
#include "server/game/Call.h"

namespace server {

// Of the points that the profile holds.
int pointsOf(const Player& player, const std::string& key);
void addPoints(Player& player, const std::string& key, int amount);
void spendPoints(Player& player, const std::string& key, int amount = 1);  // refuses if there are too few
void refillDailyPoints(Player& player);

// Takes the gems for one more of today's purchases and counts it. Refuses beyond the limit.
void buyOnce(Call& call, DefPointType type, const std::vector<int>& paramList = {});

// Says what "RecoverPoint" gives for a key that is no point of the profile, as a constant beside the
// feature's commands. The price has been taken by then.
//     const Renewal stalls("sp_randomgoods", restock);
struct Renewal {
    using Work = void (*)(Call&, const std::vector<int>& paramList);
    using FreeUses = const PlayLogLimit& (*)(const std::vector<int>& paramList);

    Renewal(const std::string& key, Work work, FreeUses freeUses = nullptr);
    static const Renewal* find(const std::string& key);  // nullptr for an unknown one

    const Work work;
    const FreeUses freeUses;  // they are used up before gems are asked
};

}  // namespace server
