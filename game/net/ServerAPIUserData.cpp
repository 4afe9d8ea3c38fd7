/*
 * Fetches the player's data, saves flags and sends the commands that change cards, items, teams,
 * gifts and tasks. A fetch runs from GetUserData through Fetch::Arrived to the merge, and from
 * Fetch::Merged to the caller, to the title or, by way of Retry, back to GetUserData. All fetches
 * share one failure count and one retry moment in state(). Flags wait in a queue there and go out
 * one at a time, each finished SendFlag starting the next. The other commands just name their
 * parameters and pass them on.
 */
#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Guard.h"
#include "engine/base/Text.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Team.h"
#include "game/net/Command.h"
#include "game/net/NetHooks.h"
#include "game/net/ResendPause.h"
#include "game/net/apidata/AssetLocker.h"
#include "game/net/apidata/CollectionName.h"
#include "game/net/apidata/Notify.h"
#include "game/net/apidata/UseItemCache.h"

namespace ServerAPI {
namespace {

// Indexed by the number of failures less one: the first waits 0.5, the second 2 and the third 8
// seconds. A fourth has no pause left.
constexpr double pausesBeforeRetries[] = {0.5, 2, 8};  // in seconds
// Taken from the table, so that a pause added there also allows one more retry.
constexpr int mostFetchRetries = std::size(pausesBeforeRetries);

// The first fetches of a day, until the lobby has shown its announcement, bring all that a day changes.
void AddDueCollections(Texts& list) {
    list.insert(list.end(), UserDataAdditionUpdateList.begin(), UserDataAdditionUpdateList.end());
    // Emptied once copied, so these names go into one new fetch. Its retries still ask for them,
    // since Fetch keeps the extended list.
    UserDataAdditionUpdateList.clear();
    if (ClientConfig::AlreadyWatched(ClientConfigKey::ForString::lastUpdate_announcement)) return;
    // Names already in the list are skipped, so a caller may ask for a daily collection itself.
    for (std::string& name : APIData::CollectionName::GetDailyUpdateCollection())
        if (!std::ranges::count(list, name)) list.push_back(std::move(name));
}

// The three codes set on the client have a text of their own. Any other gives up to three lines:
// the server's text if there is one, the code, and the notice about the title.
std::string TextOfFailedFetch(int errorCode, const std::string& errorRes) {
    if (errorCode == RESULT_NULL) return Caption::Get("2_lobby_getUserData");
    if (errorCode == RESULT_EMPTY) return Caption::Get("error_resultEmpty");
    if (errorCode == CONNECT) return Caption::Get("error_connect");
    return (errorRes.empty() ? "" : errorRes + "\n") + Caption::Get("errorCode", engine::Value(errorCode)) +
           "\n" + Caption::Get("uipop_returnTitle");
}

// A gap in the network counts once, however many fetches fall into it: who fails while another one pauses
// waits for the same moment.
double MomentOfRetry() {
    const double now = engine::time().realTime();
    double& moment = state().nextFetchRetry;
    // If a fetch fails at 100.0, the moment is 100.5. Another that fails at 100.3 gets 100.5 too
    // and leaves the count at 1; one that fails at 101.0 raises it to 2 and waits until 103.0.
    if (now < moment) return moment;
    const int failures = ++state().retryGetUserDataCount;
    // Past the last retry there is no wait: GetUserData is called at once, finds the count too
    // high and shows the final dialog.
    return moment = failures > mostFetchRetries ? now : now + pausesBeforeRetries[failures - 1];
}

// One "GetUserData", from its reply on.
struct Fetch {
    Texts collectionList;
    bool needRetryWhenFailed;
    bool triggerLobbyThings;
    callback cb;
    // Read when GetUserData builds the Fetch, before the request goes out. Copies keep the old
    // number, while SendAgain leads to a new Fetch with a fresh one.
    int changesBefore = state().changes;
    bool isLobbys = netHooks.lobby.IsInLobby();

    void Arrived(const ServerResponseObject& response) const {
        const bool isOvertaken = state().changes != changesBefore;  // it would overwrite a newer reply
        // A failed reply has no data that could overwrite anything, so it goes on to the handling
        // of failures even when overtaken.
        if (isOvertaken && !response.IsFailed) return SendAgain();
        netHooks.merge.UserData(response, triggerLobbyThings,
                                [fetch = *this](bool isFailed, int errorCode, const std::string& errorRes) {
                                    // Works on a copy, because the merge may answer after this
                                    // Fetch is gone.
                                    fetch.Merged(isFailed, errorCode, errorRes);
                                });
    }

    void Merged(bool isFailed, int errorCode, const std::string& errorRes) const {
        if (!isFailed) return cb();
        if (!needRetryWhenFailed)
            return ShowSystemMessage(TextOfFailedFetch(errorCode, errorRes), netHooks.scenes.SwitchToTitle);
        engine::logWarning(
            engine::compose("isFailed?{0}, errorCode:{1}, errorRes:{2}", isFailed, errorCode, errorRes));
        CoRoutineHub::GetInstance()->start(Retry(*this));
    }

    // The lobby's fetches wait for the lobby: elsewhere the last failure would cut off a battle, and a
    // request would renew the session that a forced re-login has ended.
    static engine::Routine<> Retry(Fetch fetch) {
        // Taken before the first wait, so that it stands for the client state in which the fetch
        // failed. The Fetch is passed by value, as the routine outlives its caller.
        const ServerUtil::Epoch epoch;
        co_await UntilRealTime(MomentOfRetry());
        co_await engine::until(
            [&] { return !fetch.isLobbys || netHooks.lobby.IsInLobby() || epoch.IsOver(); });
        if (!epoch.IsOver()) fetch.SendAgain();
    }

    void SendAgain() const { GetUserData(collectionList, needRetryWhenFailed, triggerLobbyThings, cb); }
};

engine::Routine<> SendFlag(State::WaitingFlag next, Gate::Hold hold) {
    // Asked before the call, while the account can still lack the flag. A tutorial end that is
    // sent again is not logged twice.
    if (next.flag == ProjectConfig::TUTORIAL_FLAG_END && !netHooks.account.HasFlag(next.flag))
        netHooks.platform.LogNewGuidance();
    const ServerResponseObject response = co_await Call("SetFlag", {{"flag", next.flag}});
    // Released before the callback, which may itself call SetFlag and so start the next flag at
    // once. CheckFlagQueue below then finds the gate taken and does nothing.
    hold.reset();
    if (!response.IsAbandoned)
        engine::guarded([&] { return "SetFlag " + next.flag; }, [&] { next.cb(response); });
    CheckFlagQueue();
}

}  // namespace

// Gives true if a request was sent. After false, `cb` is not called by this fetch. A forced
// request ignores a running one but still takes the lock itself.
bool GetUserData(Texts collectionList, bool needRetryWhenFailed, bool triggerLobbyThings, callback cb,
                 bool forceRequest, bool isClientCrossDay) {
    Gate& lock = state().apiLocker["GetUserData"];
    if (!forceRequest && lock.IsTaken()) return false;
    Gate::Hold hold = lock.Take();

    if (state().retryGetUserDataCount > mostFetchRetries) {
        // Starts the count anew, or each fetch after the return to the title would end here again.
        state().retryGetUserDataCount = 0;
        ShowSystemMessage(
            Caption::Get("2_lobby_getUserData_tooManyTimes") + "\n" + Caption::Get("uipop_returnTitle"),
            netHooks.scenes.SwitchToTitle);
        return false;
    }

    // Must follow the early exits, since it empties the list of additions: a fetch that is turned
    // away would lose them.
    AddDueCollections(collectionList);
    const Fetch fetch{collectionList, needRetryWhenFailed, triggerLobbyThings, cb};
    Send("GetUserData", {{"isClientCrossDay", isClientCrossDay}, {"collectionList", collectionList}},
         {[fetch](const ServerResponseObject& response) { fetch.Arrived(response); }},
         {.hold = std::move(hold)});
    return true;
}

void SetFlag(const std::string& flag, callback_sro cb) {
    auto& queue = state().flagQueue;
    // A flag that is already waiting is not queued twice, and the second callback is dropped. One
    // that is being sent has left the queue and can be added again.
    if (!flag.empty() && !std::ranges::count(queue, flag, &State::WaitingFlag::flag))
        queue.push_back({flag, std::move(cb)});
    CheckFlagQueue();
}

void CheckFlagQueue() {
    auto& queue = state().flagQueue;
    if (queue.empty() || state().settingFlag.IsTaken()) return;
    State::WaitingFlag next = std::move(queue.front());
    queue.pop_front();
    // The gate is taken before the routine starts, so a further CheckFlagQueue returns early while
    // this flag is under way.
    CoRoutineHub::GetInstance()->start(SendFlag(std::move(next), state().settingFlag.Take()));
}

bool RecoverPoint(const std::string& key, const std::optional<Numbers>& paramList, callback_sro cb) {
    return SendGated("RecoverPoint", {{"key", key}, {"paramList", paramList}}, cb);
}

void SetNotifyFinish(const Notify& finishNotify, callback_sro cb) {
    Send("SetNotifyFinish", {{"notify", finishNotify}}, cb);
}

bool LockAssets(const std::string& collection, const std::vector<AssetLocker>& list, callback_sro cb) {
    return SendGated("LockAssets", {{"collection", collection}, {"list", list}}, cb);
}

bool LimitBreakCard(const std::string& assetID, int cardType, callback_sro cb) {
    return SendGated("LimitBreakCard", {{"assetID", assetID}, {"cardType", cardType}}, cb);
}

bool RareUpCard(const std::string& assetID, callback_sro cb) {
    return SendGated("RareUpCard", {{"assetID", assetID}}, cb);
}

bool DoAction(const std::string& assetType, const std::string& action,
              const std::optional<std::string>& assetID, const std::optional<std::string>& targetAssetID,
              const std::optional<Params>& json, callback_sro cb) {
    return SendGated("DoAction",
                     {{"assetType", assetType},
                      {"action", action},
                      {"assetID", assetID},
                      {"targetAssetID", targetAssetID},
                      {"json", json}},
                     cb);
}

bool UseItem(const std::string& type, callback_sro cb) {
    // The stuffs and the target come from UseItemCache, which has to be filled before the call. An
    // empty assetID is turned into null rather than sent as "".
    const auto target = NullIfEmpty(UseItemCache::assetID);
    return SendGated("UseItem", {{"type", type}, {"stuffs", UseItemCache::stuffs}, {"assetID", target}}, cb);
}

void GetGiftList(callback_sro cb) {
    Send("GetGiftList", {}, cb);
}

bool ReceiveGifts(const Texts& uuid, callback_sro cb) {
    return SendGated("ReceiveGifts", {{"uuid", uuid}}, cb);
}

void UpdateTeam(const Team& team, callback_sro cb) {
    Send("UpdateTeam", {{"team", team}}, cb);
}

bool GetTaskList(callback_sro cb) {
    return SendLocked("GetTaskList", {}, cb);
}

bool ReceiveTaskGift(const Numbers& id, callback_sro cb) {
    return SendGated("ReceiveTaskGift", {{"id", id}}, cb);
}

bool RetrieveTaskGift(const engine::Dictionary<std::string, Numbers>& retrieveList, callback_sro cb) {
    return SendGated("RetrieveTaskGift", {{"retrieveList", retrieveList}}, cb);
}

void UpdateTotalCardBp(int totalCardBp, callback_sro cb) {
    Send("UpdateTotalCardBp", {{"totalCardBp", totalCardBp}}, cb);
}

}  // namespace ServerAPI
