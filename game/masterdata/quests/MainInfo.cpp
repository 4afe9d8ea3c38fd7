/*
 * Finds the main area by lowest id, testing for none first because an empty range has no minimum.
 */
#include "game/masterdata/quests/MainInfo.h"

#include "game/masterdata/quests/BattleAreaData.h"

int MainInfo::areaID() {
    const Rows<BattleAreaInformation> areas = BattleAreaData::GetDataInfo(AreaCategory::MAIN);
    return areas.empty() ? -1 : std::ranges::min(areas, {}, &SerialDataInfo::id)->id;
}

bool MainInfo::hasMultiArea() {
    return BattleAreaData::GetDataInfo(AreaCategory::MAIN).size() > 1;
}
