/*
 * Looks up expedition areas by their own id or by the quest area they belong to, where the first
 * match wins.
 */
#include "game/masterdata/quests/ExpeditionAreaData.h"

Row<ExpeditionAreaInformation> ExpeditionAreaData::GetDataInfo(int areaID) {
    if (!IsSet()) engine::logError(engine::compose("ExpeditionArea cannot find id:{0}", areaID));
    return findRow(areaID);
}

Row<ExpeditionAreaInformation> ExpeditionAreaData::GetDataInfoByQuestArea(int areaID) {
    return firstRow([&](const Information& row) { return row.questAreaID == areaID; });
}
