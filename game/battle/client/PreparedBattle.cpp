#include "game/battle/client/PreparedBattle.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/battle/core/replay/RecordedBattle.h"
#include "game/masterdata/config/ProjectConfigRules.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/TeamTraining.h"
#include "game/userdata/VIP.h"
#include "game/userdata/Yggdrasill.h"

namespace {

BattleLineUp LineUpOfPlayer() {
    using Cache = BattleDataCache;
    const ClientData& client = ClientData::instance();
    const auto known = [&](const std::string& uid) {
        return uid.empty() ? nullptr : client.GetPlayerInfo(uid);
    };

    BattleLineUp lineUp;
    PlayerData& player = *lineUp.player;
    player.profile = client.myProfile;
    player.items = client.myItems;
    player.cards = client.myCards;
    player.knightInfo = client.myKnightInfo;
    for (const auto& [assetID, asset] : client.myAssets) player.assets.push_back(asset);
    lineUp.team = *client.GetTeam(Cache::type(), Cache::teamID);
    lineUp.enemy = known(Cache::enemyUID);
    lineUp.supporter = known(Cache::supporterUID);
    return lineUp;
}

// No record tells which of the heroine's skills was chosen: a replay goes by today's choice, too.
int ChosenHeroineSkill(const PlayerData& player) {
    if (!player.profile) return 0;
    const std::vector<int>& skills = player.profile->guildSkills;
    const auto chosen = std::ranges::find(skills, ClientData::instance().GetCurrentCombatGuildSkill());
    if (chosen == skills.end()) return skills.empty() ? -1 : 0;
    return static_cast<int>(chosen - skills.begin());
}

// A new log: battles in the lobby leave theirs behind.
void StartReplayLog(const BattleLineUp& lineUp) {
    using Cache = BattleDataCache;
    Cache::battleReplayLog = std::make_shared<BattleReplayLog>();
    BattleReplayLog& log = *Cache::battleReplayLog;
    log.commands.emplace_back();
    log.randomSeed = Cache::randomSeed;
    log.isOverwriteRes = Cache::isOverwriteRes;
    log.overwriteRes = Cache::overwriteRes;
    if (const std::shared_ptr<UserInfo>& profile = lineUp.player->profile) {
        log.userInfo.SetUserInfo(*profile);
        // The VIP level raises the points for guild skills. A checker doesn't know the items that count for
        // it.
        log.userInfo.attribute[AttributeKey::Account::totalCashier] = VIP::GetVIPCashier(*profile);
    }
    if (lineUp.player->knightInfo) log.userKnightInfo = *lineUp.player->knightInfo;
    log.enemyData = lineUp.enemy;
    log.supportData = lineUp.supporter;
}

void RecomputeBonuses(const UserInfo& profile) {
    TeamTraining::GetTeamTrainingAbility(profile, true);
    Yggdrasill::GetYggdrasillAbility(profile, true);
    ExpeditionCollection::GetExpeditionCollectionAbility(profile, true);
}

}  // namespace

std::optional<PreparedBattle> PrepareBattle(std::string* problem) {
    using Cache = BattleDataCache;
    const auto refuse = [problem](const std::string& reason) {
        if (problem) *problem = reason;
        if (!problem) engine::logWarning(reason);
        return std::nullopt;
    };
    Cache::result = BATTLE_RESULT::NONE;
    const bool isReplay = Cache::replayMode() && Cache::replayRawData;
    std::optional<BattleLineUp> lineUp =
        isReplay ? RBattleSystem::OpenRecord(std::shared_ptr(Cache::replayRawData)) : LineUpOfPlayer();
    if (!lineUp) return refuse("The record's replay log can't be read.");
    lineUp->heroineSkillIndex = ChosenHeroineSkill(*lineUp->player);
    if (!isReplay) StartReplayLog(*lineUp);
    if ((Cache::IsPvP() || Cache::Is3v3()) && (Cache::enemyUID.empty() || !lineUp->enemy))
        return refuse("是PVP但卻沒有對手資料--->返回大廳");

    const Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(Cache::areaID);
    const Row<BattleMapInformation> map =
        BattleMapData::GetDataInfo(Cache::areaID, Cache::questID, area.get());
    if (!map)
        return refuse(
            fmt::format("找不到地圖檔（area:{}, quest:{}）--->返回大廳", Cache::areaID, Cache::questID));
    if (!isReplay) lineUp->supportLevelMax = ProjectConfig::GetSupportAllowLvMax(map.get());
    if (lineUp->player->profile) RecomputeBonuses(*lineUp->player->profile);
    return PreparedBattle{std::move(*lineUp), area, map};
}
