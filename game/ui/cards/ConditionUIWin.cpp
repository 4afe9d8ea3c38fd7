/*
 * Writes the quest's win condition number `idx`, if there is a label for it.
 */
#include "game/ui/cards/ConditionUIWin.h"

#include "game/masterdata/quests/BattleMapData.h"

void ConditionUIWin::Setup(int idx, const BattleMapInformation& mapInfo) {
    if (condition) condition->setText(mapInfo.GetWinConditionInfo(idx));
}
