/*
 * Connects the client state to the hooks through which lower layers ask about the player, so that
 * those layers need not include ClientData. Each helper fills one group of hooks with small
 * functions, and StartUserData runs them all after creating the state. The functions look the
 * state up when they are called, since a merge swaps whole records such as the profile. Many of
 * them have a fallback for the time before the first profile or client info has come. Two hooks
 * work the other way and let the network layer push replies into the state.
 */
#include "game/userdata/StartUserData.h"

#include "game/battle/core/BattleCoreHooks.h"
#include "game/battle/core/replay/ReplayCheckHooks.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/net/NetHooks.h"
#include "game/net/apidata/ClientInfo.h"
#include "game/userdata/CardsOnShow.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ExpeditionCollection.h"
#include "game/userdata/ProcessUpdateUserData.h"
#include "game/userdata/TeamTraining.h"
#include "game/userdata/UserDataMerge.h"
#include "game/userdata/VIP.h"
#include "game/userdata/Yggdrasill.h"

namespace {

ClientData& data() {
    return ClientData::instance();
}

void answerFoundation() {
    foundationHooks.playerIDs = [] {
        FoundationHooks::PlayerIDs ids;
        // This assigns the whole struct and leaves the device id empty, so the device id must be
        // filled in afterwards. It comes from the local cache and is therefore known even without
        // a profile.
        if (data().myProfile) ids = {data().myProfile->UID, data().myProfile->publicID, std::nullopt};
        if (data().myLocalDataCache) ids.deviceID = data().myLocalDataCache->deviceID;
        return ids;
    };
    foundationHooks.hasClientInfo = [] { return data().clientInfo != nullptr; };
    foundationHooks.serverVersion = [] {
        return data().clientInfo ? data().clientInfo->game_server_version : "";
    };
}

void showProfile(PlayerView& view) {
    view.profile = [] { return data().myProfile; };
    view.GetEventName = [] { return data().GetEventName(); };
    view.GetNickName = [](const std::string& key) { return data().GetNickName(key); };
    // Without a profile the player counts as level 1 and, below, as VIP level 0.
    view.GetLevel = [] { return data().myProfile ? data().myProfile->GetLevel() : 1; };
    view.GetLevelMax = UserInfo::GetLevelMax;
    view.GetVIPLevel = [] { return data().myProfile ? VIP::GetVIPLevel(*data().myProfile) : 0; };
    view.GetAccountAbilities = [](const UserInfo& profile) {
        // The vector holds copies of the three cached sums, so a later recalculation does not
        // change a list already handed out.
        return std::vector{TeamTraining::GetTeamTrainingAbility(profile),
                           Yggdrasill::GetYggdrasillAbility(profile),
                           ExpeditionCollection::GetExpeditionCollectionAbility(profile)};
    };
    view.warningStoryTagList = [] {
        return data().myProfilePrivate ? data().myProfilePrivate->warningStoryTagList : std::nullopt;
    };
}

void showPossessions(PlayerView& view) {
    // The trailing return type matters here and in the getters like it: without it the lambda
    // would return a copy of the whole collection.
    view.myCards = []() -> const auto& { return data().myCards; };
    view.myAssets = []() -> const auto& { return data().myAssets; };
    view.myItems = []() -> const auto& { return data().myItems; };
    view.myQualifies = []() -> const auto& { return data().myQualifies; };
    view.GetAmount = [](int id) { return data().GetAmount(id); };
    view.IsItemEnough = [](int id, int amount) { return data().IsItemEnough(id, amount); };
}

void showProgress(PlayerView& view) {
    view.myExpedition = []() -> const auto& { return data().myExpedition; };
    view.myQuestProgress = []() -> const auto& { return data().myQuestProgress; };
    view.GetTaskProgress = [](int id) { return data().GetTaskProgress(id); };
    view.GetPlayLogCount = [](const std::string& key) { return data().GetPlayLogCount(key); };
    view.HasLoginBonus = [](const std::string& key) { return data().loginBonus.contains(key); };
    view.CalculateBenefit = [](int value, const std::string& condition, const std::string& paramType,
                               int param1, int param2) -> std::optional<int> {
        Benefit::List benefits = data().GetBenefit(condition, paramType, param1, param2);
        // No value means that no benefit applies, which the asker can tell apart from a benefit
        // that happens to leave the number as it was.
        if (benefits.empty()) return std::nullopt;
        return Benefit::CalculateValue(value, benefits).result;
    };
}

void answerBattles() {
    battleCoreHooks.GetRepresentCard = [](const PlayerData& lender, SupportTime occasion, bool isMemoryCard) {
        // The lender's own cards are passed along, so the choice is made from them and not from
        // the cards of the local player.
        return lender.profile
                   ? CardsOnShow::GetRepresentCard(*lender.profile, occasion, &lender.cards, isMemoryCard)
                   : nullptr;
    };
}

void answerReplayChecker() {
    replayCheckHooks.ResetClientData = ClientData::Reset;
    replayCheckHooks.StoreClientInfo = [](const std::string& reply) -> std::optional<std::string> {
        auto info = std::make_shared<APIData::ClientInfo>();
        // Text that cannot be read and a reply with any error code other than 0 both end here,
        // before the stored info is touched. On success the info is stored first, so the hooks for
        // the server version and the CDN domain answer from it too.
        if (!engine::readJson(reply, *info).hasValue() || info->errorCode != 0) return std::nullopt;
        data().clientInfo = info;
        return info->fileurl();
    };
}

void answerCommands(NetHooks::Account& account) {
    // Hands out a plain pointer that does not own the cache: it is null when there is none and
    // must not be kept beyond the state's own hold on it.
    account.myLocalDataCache = [] { return data().myLocalDataCache.get(); };
    account.HasFlag = [](const std::string& flag) { return data().HasFlag(flag); };
    account.knightUID = [] { return data().myProfile ? data().myProfile->knightUID : ""; };
    account.bulletinBoard = [] { return data().myKnightInfo ? data().myKnightInfo->bulletinBoard : ""; };
    account.talkID = [](const std::string& key) {
        // A key without an entry gives 0, the same answer as a stored 0.
        const int* last = data().talkID.get(key);
        return last ? *last : 0;
    };
    account.GetCDNDomain = [] { return data().clientInfo ? data().clientInfo->GetCDNDomain() : ""; };
}

void mergeForCommands(NetHooks::Merge& merge) {
    merge.UserData = [](const ServerResponseObject& response, bool triggerLobbyThings,
                        const NetHooks::Merge::Ended& ended) {
        // Capturing ended by reference holds because ProcessUpdateUserData calls back before it
        // returns or not at all. If it ever called back later, ended would have to be copied. The
        // reply itself is not passed on.
        ServerAPI::ProcessUpdateUserData(
            response, triggerLobbyThings,
            [&](bool isFailed, int errorCode, const std::string& errorRes, const ServerAPI::UserDataReply&) {
                ended(isFailed, errorCode, errorRes);
            });
    };
    merge.GachaBoxes = [](const std::string& text) {
        APIData::UserDataResponse reply;
        // Only the gacha parts of this text are merged, into the item_ collections, so the
        // ordinary gacha lists stay as they are. Text that cannot be read is logged and changes
        // nothing.
        engine::JsonResult read = engine::readJson(text, reply);
        if (read.failed()) return engine::logError(read.message);
        MergeGachaBoxes(reply, data());
    };
}

}  // namespace

void StartUserData() {
    // Called for its effect alone: the state has to exist before the hooks below can be asked.
    ClientData::instance();
    answerFoundation();
    showProfile(masterDataHooks.player);
    showPossessions(masterDataHooks.player);
    showProgress(masterDataHooks.player);
    answerBattles();
    answerReplayChecker();
    answerCommands(netHooks.account);
    mergeForCommands(netHooks.merge);
}
