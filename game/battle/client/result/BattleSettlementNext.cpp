/*
 * Starts the battle that follows a result screen. The next or same quest needs only fresh user
 * data, while a rival or a boss is first asked of the server, chosen, entered and applied as a
 * quest. These paths meet in EnterBattle, which fills the cache, sends the command and switches
 * the scene once it is accepted. Each step runs in the callback of the one before, and a step that
 * can't go on ends in Fail or BackToLobby.
 */
#include "game/battle/client/result/BattleSettlement.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/battle/client/ServerMap.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/shell/MySceneManager.h"
#include "game/ui/screens/FailureDialog.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ProcessUpdateUserData.h"

namespace {

// `text` is the server's, ready for the player.
std::string StepFailure(int errorCode, const std::string& text, const std::string& failedKey) {
    // These two codes have a caption of their own, and the text is dropped. Other codes give the
    // caption of the failed step, with the server's text on a second line if there is one.
    if (errorCode == ServerAPI::CONNECT) return Caption::Get("error_connect");
    if (errorCode == ServerAPI::RESULT_EMPTY) return Caption::Get("error_resultEmpty");
    return Caption::Get(failedKey) + (text.empty() ? "" : "\n" + text);
}

}  // namespace

void BattleSettlement::SettleAutoNextCB() {
    // After quest 7 this asks for 8; if the area has no such quest, EnterQuest goes to the lobby.
    EnterQuest(cacheCopy.questID + 1);
}

void BattleSettlement::SettleAutoAgainCB() {
    EnterQuest(cacheCopy.questID);
}

void BattleSettlement::PrepareNextBattle() {
    // From here on the old settings are gone. Later steps rely on `cacheCopy`, `map` and
    // `lastType`, so ClearSetting has to leave `lastType` alone.
    BattleDataCache::ClearSetting();
    host.SetBlackMaskActive(true);
}

// The next battle is fought with the cards as the last one has left them.
void BattleSettlement::EnterQuest(int questID) {
    const BattleMapData::Quest quest = BattleMapData::GetDataInfo(cacheCopy.areaID, questID);
    // Checked before the preparation, so the black mask isn't raised for a quest that holds no
    // battle.
    if (!quest || quest->isPureStory) return BackToLobby();
    PrepareNextBattle();
    // The quest is captured by value, since this runs only after the user data has arrived. CanUse
    // is asked there and not earlier, so that it judges by the new data. A missing area is no
    // obstacle.
    const auto enter = [this, quest] {
        const auto area = BattleAreaData::GetDataInfo(quest->areaID);
        if (!quest->CanUse() || (area && !area->CanUse()))
            return BackToLobby();  // it was the day's last play
        EnterBattle({.areaID = quest->areaID,
                     .questID = quest->questID,
                     .type = cacheCopy.type,
                     .teamID = cacheCopy.teamID});
    };
    ServerAPI::GetUserData({}, false, false, {this, enter}, true);
}

void BattleSettlement::EnterBattle(BattleStart battle) {
    // The command takes nothing but a callback, so the battle has to be in the cache before it is
    // sent.
    BattleDataCache::Start(std::move(battle));
    Send(ServerAPI::EnterBattle, {this, &BattleSettlement::EnterBattleCB});
}

void BattleSettlement::EnterBattleCB(const ServerResponseObject& response) {
    APIData::EnterBattleResult reply;
    const ServerAPI::ERROR error =
        ServerAPI::ReadReply(response, engine::typeOf<APIData::EnterBattleResult>, &reply);
    // Success takes all three: a readable reply, a code of 0 or more and an empty text. Code 0
    // with a text still counts as a refusal.
    if (error == ServerAPI::NO_ERROR && reply.errorCode >= 0 && reply.result.empty()) {
        loading.reset();
        // Stored before the switch, so that the seed is in place when the battle scene starts.
        BattleDataCache::randomSeed = reply.randomSeed;
        return MySceneManager::SwitchScene(MySceneManager::Type::BATTLE);
    }

    const FailureDialog failure{.lost = "2_lobby_quest_enterBattle", .refused = "2_lobby_quest_enterBattle"};
    SetUpdateUserData();
    Fail(failure.Text(error, LanguageLoader::ProcessString(reply.result)));
}

void BattleSettlement::SetUpdateUserData() {
    BattleDataCache::ClearSetting();
    // Adds these names to those already waiting in the list, as ShowResult does with the names
    // from the report's reply.
    for (const char* collection : {"campaign", "PlayLog"})
        ServerAPI::UserDataAdditionUpdateList.emplace_back(collection);
}

void BattleSettlement::SettleAutoLoopCB(const std::string& type) {
    PrepareNextBattle();
    loading = UILoading::Open();
    if (type == BATTLE_TYPE::PVP || type == BATTLE_TYPE::PVP_3v3) {
        ServerAPI::GetPVPInfo(
            type, MergeThen(false, "20_pvp_GetPVPInfo_failed", [this](const auto&) { GetPVPInfoCB(); }));
    } else {
        ServerAPI::GetCampaignInfo(type, MergeThen(true, "2a_worldboss_GetWorldBossInfo_failed",
                                                   [this](const auto&) { GetCampaignInfoCB(); }));
    }
}

// A callback that merges the reply into the client state and hands it on, or else tells the failure.
ServerAPI::callback_sro BattleSettlement::MergeThen(bool triggerLobbyThings, const std::string& failedKey,
                                                    ServerAPI::callback_sro next) {
    const auto merge = [=, this](const ServerResponseObject& response) {
        // The merge answers later, so this lambda holds its own copies of the response, the key
        // and `next`. `next` gets the original response, which it can read for itself.
        const auto merged = [=, this](bool isFailed, int errorCode, const std::string& text, const auto&) {
            isFailed ? Fail(StepFailure(errorCode, text, failedKey)) : next(response);
        };
        ServerAPI::ProcessUpdateUserData(response, triggerLobbyThings, {this, merged});
    };
    return {this, merge};
}

// The server's version of the quests goes into the cache. None after a failure, which the player is told.
std::shared_ptr<APIData::OverwriteMapResult> BattleSettlement::TakeOverwrite(
    const ServerResponseObject& response, const std::string& failedKey) {
    auto reply = std::make_shared<APIData::OverwriteMapResult>();
    const ServerAPI::ERROR error =
        ServerAPI::ReadReply(response, engine::typeOf<APIData::OverwriteMapResult>, reply.get());
    if (error != ServerAPI::NO_ERROR || reply->errorCode < 0) {
        // An error in reading the reply goes before the server's own code: with NO_ERROR and a
        // code of -5, -5 is told. Callers only have to return on null, as Fail has already been
        // called.
        const int code = error != ServerAPI::NO_ERROR ? error : reply->errorCode;
        Fail(StepFailure(code, LanguageLoader::ProcessString(reply->result), failedKey));
        return nullptr;
    }
    return reply;
}

void BattleSettlement::GetPVPInfoCB() {
    const std::vector<BattleEnemyData>* rivals =
        ClientData::instance().GetBattleList(BattleDataCache::lastType);
    if (!rivals || rivals->empty()) return BackToLobby();
    // The host may narrow the draw to the head of the list. Its count has to lie between 1 and the
    // number listed, because the drawn index is used as it is.
    const int candidates = host.CountOpponentCandidates(static_cast<int>(rivals->size()));
    AutoEnterPVP((*rivals)[engine::generalRandom().range(0, candidates)].UID);
}

void BattleSettlement::AutoEnterPVP(const std::string& uid) {
    // Kept in the cache because AutoEnterPVPCB needs it again for the battle's start.
    BattleDataCache::enemyUID = uid;
    ServerAPI::EnterPVP(BattleDataCache::lastType, uid, {this, &BattleSettlement::AutoEnterPVPCB});
}

void BattleSettlement::AutoEnterPVPCB(const ServerResponseObject& response) {
    const auto overwrite = TakeOverwrite(response, "20_pvp_EnterPVP_failed");
    if (!overwrite) return;
    const auto [quest, failure] = ServerMap::ApplyFirstQuest(overwrite);
    // Without a quest, `failure` is the text for the player.
    if (!quest) return Fail(failure);

    const std::string& type = BattleDataCache::lastType;
    EnterBattle({.areaID = quest->areaID,
                 .questID = quest->questID,
                 .type = type,
                 .teamID = ClientData::instance().GetTeamStatus(type),
                 .enemyUID = BattleDataCache::enemyUID,
                 .overwriteRes = overwrite,
                 .isEnteringBattle = true});
}

void BattleSettlement::GetCampaignInfoCB() {
    const std::shared_ptr<CampaignInfo>* campaign = ClientData::instance().campaignInfo.get(map->teamType());
    // Both the entry and the pointer in it may be null.
    if (campaign && *campaign) return AutoEnterCampaign(**campaign);
    engine::logWarning("Campaign info is null.");
    BackToLobby();
}

void BattleSettlement::AutoEnterCampaign(const CampaignInfo& campaign) {
    // The type is copied, because `campaign` is only a reference and the answer comes after this
    // call has returned.
    const auto entered = [this, type = campaign.type](const ServerResponseObject& response) {
        AutoEnterCampaignCB(response, type);
    };
    // The quest is that of the map just fought. MergeThen updates the client state first, and only
    // then does AutoEnterCampaignCB read the same response as a map.
    ServerAPI::EnterPVE(campaign.type, campaign.id, map->questID, false,
                        MergeThen(true, "2a_pve_EnterPVE_failed", entered));
}

void BattleSettlement::AutoEnterCampaignCB(const ServerResponseObject& response, const std::string& type) {
    const auto overwrite = TakeOverwrite(response, "2a_pve_EnterPVE_failed");
    if (!overwrite) return;
    const auto [quest, failure] = ServerMap::ApplyNamedQuest(overwrite);
    if (!quest) return Fail(failure);

    // The supporter given to Begin comes along again; without a profile the UID stays empty.
    const bool hasSupporter = supporterData && supporterData->profile;
    EnterBattle({.areaID = quest->areaID,
                 .questID = quest->questID,
                 .type = type,
                 .teamID = ClientData::instance().GetTeamStatus(type),
                 .supporterUID = hasSupporter ? supporterData->profile->UID : "",
                 .overwriteRes = overwrite});
}
