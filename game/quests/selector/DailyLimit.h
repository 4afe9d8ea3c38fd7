#pragma once

#include "engine/widgets/Label.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"

// Tells the player of the daily plays of areas and quests. Any widget may be missing; all hide without a
// limit.
namespace DailyLimit {

void ShowOfArea(const BattleAreaInformation* area, engine::Label* label, engine::Object* infoButton);
void ShowPlaysLeft(int left, engine::Label* label);

// The dialog behind the info button.
void Explain(const BattleAreaInformation* area);
void Explain(const BattleMapInformation* quest);

}  // namespace DailyLimit
