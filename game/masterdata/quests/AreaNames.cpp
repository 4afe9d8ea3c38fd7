/*
 * Fetches the names of areas and quests from their tables. Looking up a quest may load another map
 * into BattleMapData, so don't hold on to its GetTable() across a call.
 */
#include "game/masterdata/quests/AreaNames.h"

#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"

std::optional<std::string> areaName(int areaID) {
    const Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(areaID);
    return area ? std::optional(area->GetName()) : std::nullopt;
}

std::optional<std::string> questName(int areaID, int questID) {
    const BattleMapData::Quest quest = BattleMapData::GetDataInfo(areaID, questID);
    return quest ? std::optional(quest->GetName()) : std::nullopt;
}
