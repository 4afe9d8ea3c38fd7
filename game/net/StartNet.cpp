/*
 * Fills the hooks of the lower folders with functions of the network code, so that they can reach
 * the server without including it. StartNet sets the clock, the time zone, the addresses and the
 * source of the tables' digest, then leaves the replay checker's hooks to serveReplayChecker.
 * Nothing is requested while the hooks are being set; the requests start when a hook is called.
 */
#include "game/net/StartNet.h"

#include "game/battle/core/BattleCoreHooks.h"
#include "game/battle/core/replay/ReplayCheckHooks.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/NetHooks.h"
#include "game/net/ProxyHandler.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"

namespace {

// The one reply that is no JSON.
engine::Routine<LocalDatabase::Digest> GetClientDataMD5() {
    const ServerResponseObject output = co_await ServerUtil::RESTCall("GetClientDataMD5", {{"UID", "none"}});
    // A notice must be sorted out here, or its text would be taken for a digest.
    if (output.IsFailed || output.IsMaintenance || output.Result.empty()) co_return std::nullopt;
    co_return output.Result;
}

ServerAPI::callback_sro passedOn(ReplayCheckHooks::Answer answer) {
    // Captures `answer` by value, because the response comes after passedOn has returned.
    return [answer](const ServerResponseObject& response) {
        // No value means that the request failed or the connection was lost; an empty Result is
        // still passed on as an answer.
        answer(response.IsFailed || response.IsDisconnect ? std::nullopt : std::optional(response.Result));
    };
}

void serveReplayChecker(ReplayCheckHooks& hooks) {
    hooks.FindServer = [](auto ended) { ProxyHandler::GetProxyInformation(ended); };
    hooks.DownloadClientInfo = [](auto answer) { ServerAPI::DownloadClientInfo(passedOn(answer)); };
    // The checker gets no answer of its own: the reply goes to the clock's callback.
    hooks.GetServerTime = [] { ServerAPI::GetServerTime(&ServerUtil::GetServerTimeCB); };
    hooks.QueryBattleReplay = [](const auto& action, int completed, int conditionKey, auto answer) {
        ServerAPI::QueryBattleReplay(action, completed, conditionKey, passedOn(answer));
    };
    hooks.SaveProblemReplay = [](const auto& failures, int count, const auto& spendTime, auto answer) {
        ServerAPI::SaveProblemReplay(failures, count, spendTime, passedOn(answer));
    };
}

}  // namespace

void StartNet() {
    foundationHooks.serverTime = ServerUtil::serverTime;
    foundationHooks.inGamesZone = [](engine::DateTime time) {
        // Read at each call, so a configuration that is loaded after the start still takes effect.
        // Without a valid zone the device's own is used.
        const int zone = ConfigIntData::GetConfig("_timeZone");
        return ConfigIntData::IsValidConfig(zone) ? time.inZone(zone) : time.onDevice();
    };
    foundationHooks.configAddress = [] {
        const auto& found = ProxyHandler::GetInformation();
        return FoundationHooks::ConfigAddress{found.configPath, found.area, found.configSuffix};
    };
    foundationHooks.resets.requestGates = ServerAPI::ClearStaticData;
    // Wrapped in a lambda, so that `netHooks.account` is asked when the domain is needed and not
    // already now.
    masterDataHooks.GetCDNDomain = [] { return netHooks.account.GetCDNDomain(); };
    LocalDatabase::GetClientDataMD5 = GetClientDataMD5;
    battleCoreHooks.SetServerTime = ServerUtil::SetServerTime;
    serveReplayChecker(replayCheckHooks);
}
