#include "game/net/StartNet.h"

#include "game/battle/core/BattleCoreHooks.h"
#include "game/foundation/FoundationHooks.h"
#include "game/masterdata/LocalDatabase.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/net/NetHooks.h"
#include "game/net/ProxyHandler.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"

namespace {

// The one reply that is no JSON.
engine::Routine<LocalDatabase::Digest> GetClientDataMD5() {
    const ServerResponseObject output = co_await ServerUtil::RESTCall("GetClientDataMD5", {{"UID", "none"}});
    if (output.IsFailed || output.IsMaintenance || output.Result.empty()) co_return std::nullopt;
    co_return output.Result;
}

}  // namespace

void StartNet() {
    foundationHooks.serverTime = ServerUtil::serverTime;
    foundationHooks.configAddress = [] {
        const auto& found = ProxyHandler::GetInformation();
        return FoundationHooks::ConfigAddress{found.configPath, found.area, found.configSuffix};
    };
    foundationHooks.resets.requestGates = ServerAPI::ClearStaticData;
    masterDataHooks.GetCDNDomain = [] { return netHooks.account.GetCDNDomain(); };
    LocalDatabase::GetClientDataMD5 = GetClientDataMD5;
    battleCoreHooks.SetServerTime = ServerUtil::SetServerTime;
}
