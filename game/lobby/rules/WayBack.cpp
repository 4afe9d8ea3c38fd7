/*
 * Turns the area and quest that BattleDataCache keeps of the last battle into one destination. The
 * tests run from the special to the general and the first match wins: story memory, PvP, campaign,
 * then the area's own row. Without a match the result is the default one, which leads to the hub.
 */
#include "game/lobby/rules/WayBack.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace {

// Gives the key of the first begun entry for the area, or null. The pointer leads into the map
// itself, so it must be used before the map changes.
const std::string* KeyOfArea(const ClientData::SharedMap<CampaignInfo>& campaigns, int areaID) {
    for (const auto& [key, campaign] : campaigns)
        if (campaign && campaign->areaID == areaID && campaign->HasBegun()) return &key;
    return nullptr;
}

// A boss has a screen of its own, not a map of quests; and a campaign that is over opens without its quest.
CommandData CampaignCommand(const std::string& key, int areaID, int questID) {
    // at() needs a key that is present; Find takes it from this same map just before.
    const CampaignInfo& campaign = *ClientData::instance().campaignInfo.at(key);
    const bool isBoss = campaign.type == CampaignInfo::GetType(CampaignInfo::Type::WORLD_BOSS);
    // Both ids are given or neither: a quest that is not in the table also leaves -1 and -1.
    const bool presets = !isBoss && campaign.IsInTime() && BattleMapData::GetDataInfo(areaID, questID);
    CommandData command(CommandType::CAMPAIGN_UI, presets ? areaID : -1, presets ? questID : -1);
    command.strParam1 = campaign.uiPrefabBundle;
    command.strParam2 = campaign.uiPrefabAsset;
    command.strParam3 = key;
    return command;
}

}  // namespace

WayBack WayBack::Find() {
    const ClientData& data = ClientData::instance();
    const int areaID = BattleDataCache::lastAreaID, questID = BattleDataCache::lastQuestID;

    if (BattleDataCache::lastBattleMode == BATTLE_MODE::MEMORY)
        return {To::Command, CommandData(CommandType::MEMORY_STORY, areaID), true};
    if (const std::string* key = KeyOfArea(data.pvpInfo, areaID)) {
        CommandData command(CommandType::PVP);
        command.strParam1 = *key;
        return {To::Command, command, true};
    }
    if (const std::string* key = KeyOfArea(data.campaignInfo, areaID))
        return {To::Command, CampaignCommand(*key, areaID, questID)};

    const auto area = areaID == -1 ? nullptr : BattleAreaData::GetDataInfo(areaID);
    if (!area) return {};
    // A character's own area bears its card's id.
    const bool isOfCharacter = area->category == AreaCategory::OTHER && CardData::GetDataInfo(areaID);
    // Where the card is not among the player's, the way leads to the hub and not to the quest
    // command below.
    if (ProjectConfig::IS_OTHER_AREA_REOPEN_PROFILE && isOfCharacter) {
        const auto card = LookUp::first(data.myCards, &Card::id, areaID);
        return card ? WayBack{.to = To::CharacterStories, .assetID = card->assetID} : WayBack();
    }
    if (area->category == AreaCategory::MAIN) return {To::MainStory};
    engine::logWarning(engine::compose("關卡復位:{0},{1}", areaID, questID));
    return {To::Command, CommandData(CommandType::QUEST, areaID, questID)};
}
