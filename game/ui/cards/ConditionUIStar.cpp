/*
 * Fills a star's row from the quest's data; a widget that is not set is skipped.
 */
#include "game/ui/cards/ConditionUIStar.h"

#include "game/masterdata/quests/BattleMapData.h"

void ConditionUIStar::Setup(int idx, const BattleMapInformation& mapInfo, bool isReach) {
    if (condition) condition->setText(mapInfo.GetStarConditionInfo(idx));
    if (starReacher) starReacher->Setup(isReach, false);
}
