/*
 * Files the server's reply in BattleDataCache, then looks the quest up through the usual area and
 * map tables. A lookup that finds nothing comes back as a ServerMap with a null quest and a
 * message.
 */
#include "game/battle/client/ServerMap.h"

#include "engine/base/Json.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/quests/BattleAreaData.h"

namespace {

constexpr auto UNUSABLE_SERVER_MAP = "Invalid server quest data.";

void RecordServerMap(const ServerMap::Reply& reply) {
    BattleDataCache::isOverwriteRes = true;
    BattleDataCache::overwriteRes = reply;
}

// A trial parse: the quests it reads are thrown away, and what counts is whether the text can be
// read.
bool IsReadableMap(const std::string& mapData) {
    std::vector<BattleMapInformation> quests;
    return engine::readJson(mapData, quests).hasValue();
}

}  // namespace

ServerMap ServerMap::ApplyNamedQuest(const Reply& reply) {
    RecordServerMap(reply);
    const BattleMapData::Quest quest = BattleMapData::GetDataInfo(reply->areaID, reply->questID);
    return {quest, quest ? "" : UNUSABLE_SERVER_MAP};
}

ServerMap ServerMap::ApplyFirstQuest(const Reply& reply) {
    RecordServerMap(reply);
    if (!BattleAreaData::GetDataInfo(reply->areaID)) return {nullptr, UNUSABLE_SERVER_MAP};
    const BattleMapData::Quests quests = BattleMapData::GetDataInfos(reply->areaID);
    if (!quests.empty()) return {quests.front()};
    // The area exists but lists no quest. Readable map data therefore gets a different message
    // from data that cannot be parsed.
    return {nullptr, IsReadableMap(reply->mapData) ? "Overwrite mapData failed." : UNUSABLE_SERVER_MAP};
}
