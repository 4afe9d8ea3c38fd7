// What expeditions gather, cycle by cycle.
#pragma once

#include <optional>

#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/apidata/BattleResult.h"
#include "server/game/Call.h"

namespace server {

Expedition* mainExpedition(Player& player);  // the one on the route; nullptr in a world without any
Expedition& beginExpedition(Call& call, int id);
bool isInOpenArea(const ExpeditionInformation& info);  // or in none

// An expedition that the tables no longer have is over, its party home. Whoever has no route begins the
// first.
void keepOnRoute(Call& call);

// Brings the counts of finished cycles up to date.
void advanceExpeditions(Call& call);

// Gives what has gathered and goes on from there. None if no cycle is finished.
std::optional<BattleResult> collect(Call& call, Expedition& expedition);

// Gives at once what the route brings in so much time.
BattleResult explore(Call& call, const ExpeditionInformation& info, int64_t minutes);

}  // namespace server
