/*
 * Sends the commands that start, end or skip battles, and those for PVP, PVE and campaigns.
 * EnterBattle, ExitBattle and MopUpBattle take their parameters from the static BattleDataCache,
 * which must be filled before the call; the others send their arguments. EnterBattle and
 * ExitBattle also change that cache, so they ask for the gate before they touch it.
 */
#include "engine/scene/Clock.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/GZip.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/net/Command.h"

namespace ServerAPI {
namespace {

using Cache = BattleDataCache;

// One row of "mopupInfo": a quest, and the counter that mopupInfoList pairs with it.
struct MopupInfomationPassData {
    int areaID = 0;
    int questID = 0;
    int counter = 0;

    FIELDS(MopupInfomationPassData, void, areaID, questID, counter)
};

// The server is told how a battle began and ended, not its course.
void StripRecords() {
    // Without a replay log nothing is stripped, and battleLog keeps its text for the report.
    if (!Cache::battleReplayLog) return;
    Cache::battleReplayLog->rbattleUltLogs.clear();
    Cache::battleReplayLog->rbattleCommands.clear();
    Cache::battleLog.clear();
}

// ExitBattle calls this after StripRecords, so the replay log is compressed without its commands.
// An empty battleLog goes out as an empty string and skips the compressor.
Params BattleReport() {
    return {{"areaID", Cache::areaID},
            {"questID", Cache::questID},
            {"type", Cache::type()},
            {"result", Cache::result},
            {"starCondition", Cache::starType},
            {"battleReplayLog", GZip::CompressString(engine::writeJson(Cache::battleReplayLog))},
            {"battleLog", Cache::battleLog.empty() ? "" : GZip::CompressString(Cache::battleLog)},
            {"battleTime", Cache::battleTime},
            {"restPoint", Cache::restPoint}};
}

}  // namespace

void GetAreaListAndProgress(callback_sro cb) {
    Send("GetAreaListAndProgress", {}, cb);
}

bool EnterBattle(callback_sro cb) {
    // SendGated would refuse too, but only after the flag below had been overwritten for a battle
    // that isn't entered.
    if (IsDoingAPI()) return false;
    // Noted before the command goes out, so that winning this battle can't change the answer.
    // Without map data the flag keeps its value.
    if (BattleMapData::GetDataInfo(Cache::areaID, Cache::questID))
        Cache::alreadyPassedBattleBeforEnter =
            IsPassedBattle(player().myQuestProgress(), Cache::areaID, Cache::questID);
    return SendGated("EnterBattle",
                     {{"areaID", Cache::areaID},
                      {"questID", Cache::questID},
                      {"type", Cache::type()},
                      {"teamID", Cache::teamID},
                      {"supporterUID", Cache::supporterUID}},
                     cb);
}

bool ExitBattle(callback_sro cb) {
    // A refused call must leave the records whole, since the two steps below alter the cache.
    if (IsDoingAPI()) return false;
    StripRecords();
    Cache::KeepAsLast();

    // Sent with CallsBack::Always so that this runs even when the reply is a stopped one. The
    // caller's callback is then passed over, and a battle that ran at time scale 2 would otherwise
    // leave the next scene at 2. After any other reply the cache is left for the callback to read.
    const auto ended = [cb](const ServerResponseObject& response) {
        if (!response.IsStopped()) return cb(response);
        // The battle scene is left without its own clearing up.
        engine::time().setTimeScale(1);
        Cache::ClearSetting();
    };
    return SendGated("ExitBattle", BattleReport(), ended, {CallsBack::Always});
}

bool MopUpBattle(callback_sro cb) {
    std::vector<MopupInfomationPassData> mopupInfo;
    // Entries without quest info are skipped: three entries with one null give two rows. The cache
    // is only read here, so no check of the gate has to come first.
    for (const auto& [questInfo, counter] : Cache::mopupInfoList)
        if (questInfo) mopupInfo.push_back({questInfo->areaID, questInfo->questID, counter});
    return SendGated("MopUpBattle",
                     {{"mopupInfo", mopupInfo}, {"type", Cache::type()}, {"teamID", Cache::teamID}}, cb);
}

void GetPVPInfo(const std::string& type, callback_sro cb) {
    Send("GetPVPInfo", {{"type", type}}, cb);
}

void RefreshPVPInfo(const std::string& type, callback_sro cb) {
    Send("RefreshPVPInfo", {{"type", type}}, cb);
}

void GetCampaignInfo(const std::string& type, callback_sro cb) {
    Send("GetCampaignInfo", {{"type", type}}, cb);
}

void EnterPVP(const std::string& type, const std::string& targetUID, callback_sro cb) {
    EnterPVP(type, targetUID, false, cb);
}

void EnterPVP(const std::string& type, const std::string& targetUID, bool isSimulate, callback_sro cb) {
    EnterPVP(type, targetUID, -1, isSimulate, cb);
}

void EnterPVP(const std::string& type, const std::string& targetUID, int castleID, bool isSimulate,
              callback_sro cb) {
    Params param{{"type", type}, {"targetUID", targetUID}, {"isSimulate", isSimulate}};
    // -1 means no castle. Castle 7 is sent in a simulation but left out of a real fight, while 0
    // counts as an id.
    if (isSimulate && castleID != -1) param.Add({"castleID", castleID});
    Send("EnterPVP", param, cb);
}

void EnterPVE(const std::string& type, int id, int questID, bool isSimulate, callback_sro cb) {
    Send("EnterPVE", {{"type", type}, {"id", id}, {"questID", questID}, {"isSimulate", isSimulate}}, cb);
}

}  // namespace ServerAPI
