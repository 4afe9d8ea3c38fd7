/*
 * Turns calls about login, profile, transfer, purchases and logs into named parameters and hands
 * them to Send, SendGated or SendLocked. The bool of the last two goes straight back to the
 * caller. What is known of the player comes from netHooks at the moment of the call and may be
 * missing, so Identity and OwnUID both cope with that. Only the reading of the server's clock has
 * a loop of its own: GetServerTime takes a gate and starts a coroutine, which asks until the clock
 * runs or its hold is lost.
 */
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/records/UserInfo.h"
#include "game/net/Command.h"
#include "game/net/NetHooks.h"
#include "game/net/ResendPause.h"
#include "game/net/apidata/LocalDataCacheObject.h"
#include "game/net/apidata/UserInfoPrivate.h"

namespace ServerAPI {
namespace {

// Shared by DownloadClientInfo and CreateAvatar, so a change here alters both.
const Manner afterHalfASecond{.callsBack = CallsBack::AfterDayChangeToo, .delay = 0.5};

// Gives a copy, or an empty optional when the hook has no identity. Callers send "userCache" in
// either case.
std::optional<LocalDataCacheObject> Identity() {
    const auto* identity = netHooks.account.myLocalDataCache();
    return identity ? std::optional(*identity) : std::nullopt;
}

// The platform chooses the key as well as the value of the extra entry. When it has no block, the
// parameters go out as they came.
Params WithPlatformBlock(Params param) {
    if (const auto block = netHooks.platform.GetPlatformAPIParam()) param.Add({block->key, block->param});
    return param;
}

// The gate stays taken through the pauses, since every reading of a stale clock asks anew.
engine::Routine<> AskForServerTime(Gate::Hold hold, callback_json cb) {
    ResendPause pause;
    // ClearStaticData lets a new reading start while this one still waits. The old loop then finds
    // that its hold no longer counts and ends, so the two don't go on asking side by side.
    while (state().timeSynchronizing.IsHeldBy(hold)) {
        const ServerResponseObject response = co_await ServerUtil::RESTCall("GetServerTime", {});
        if (response.IsDuplicateLogin) {
            // Ends without calling back. The hold lives in the coroutine's frame, so waiting out
            // the longest pause first keeps callers from asking again at once.
            co_await UntilRealTime(engine::time().realTime() + ResendPause::longest);
            co_return;
        }
        const bool isAnswered = !response.IsFailed && !response.Result.empty();
        // The callback gets the text before the clock is checked, and gets it again with each
        // further answer. If the first answer leaves the clock stopped and the second starts it,
        // the callback runs twice, so it must bear repetition.
        if (isAnswered) cb(response.Result);
        if (isAnswered && ServerUtil::IsClockRunning()) co_return;
        engine::logWarning("Get server time failed, retry...");
        co_await pause.Next();
    }
}

}  // namespace

// Unlike Identity, this gives an empty string when there is no identity, and the commands below
// send that as it is.
std::string OwnUID() {
    const auto* identity = netHooks.account.myLocalDataCache();
    return identity ? identity->seqID : "";
}

bool GetServerTime(callback_json cb) {
    Gate& gate = state().timeSynchronizing;
    // A refused call drops its callback without running it; the reading already under way answers
    // only its own caller.
    if (gate.IsTaken()) return false;
    CoRoutineHub::GetInstance()->start(AskForServerTime(gate.Take(), std::move(cb)));
    return true;
}

void DownloadClientInfo(callback_sro cb) {
    Send("GetClientInfo", {}, cb, afterHalfASecond);
}

void CheckCaptcha(const std::string& captcha, callback_sro cb) {
    Send("CheckCaptcha", {{"captcha", captcha}}, cb);
}

void Login(const std::string& loginCode, callback_sro cb) {
    Send("Login", WithPlatformBlock({{"userCache", Identity()}, {"loginCode", loginCode}}), cb,
         {CallsBack::Always});
}

bool CreateAvatar(const Params& avatar, const std::string& name, const std::string& eventName,
                  callback_sro cb) {
    return SendLocked("CreateAvatar",
                      {{"UID", OwnUID()}, {"name", name}, {"eventName", eventName}, {"avatar", avatar}}, cb,
                      afterHalfASecond);
}

void SDKFailedWarning(const std::string& failedAPI, const Params& extraParam, callback_sro cb) {
    // Read once, so that the three thirdPartyData entries describe the same state of the account.
    const auto account = netHooks.platform.GetAccount();
    Params param{{"failedAPI", failedAPI},
                 {"userCache", Identity()},
                 {"thirdPartyData_user_id", account.user_id},
                 {"thirdPartyData_isBound", account.isBound},
                 {"thirdPartyData_token", account.token}};
    param.AddAll(extraParam);
    Send("SDKFailedWarning", param, cb, {CallsBack::Always});
}

void ChangeProfile(const UserInfo& userdata, const UserInfoPrivate& userdataprivate, callback_sro cb) {
    Send("ChangeProfile", {{"userdata", userdata}, {"userdataprivate", userdataprivate}}, cb);
}

void ChangeProfile(const UserInfo& userdata, callback_sro cb) {
    // The key "userdataprivate" is still sent, with an empty value, instead of being left out.
    Send("ChangeProfile", {{"userdata", userdata}, {"userdataprivate", std::optional<Params>()}}, cb);
}

void ChangeProfileFirst(const UserInfo& userdata, const UserInfoPrivate& userdataprivate, callback_sro cb) {
    Send("ChangeProfileFirst", {{"userdata", userdata}, {"userdataprivate", userdataprivate}}, cb);
}

void GetTransferID(callback_sro cb) {
    Send("GetTransferID", {}, cb);
}

// The password passes through NullIfEmpty here and in UseTransferID, while SetTransferPassword
// sends its text as it stands.
void CheckTransferStatus(const std::string& transferID, callback_sro cb,
                         const std::string& transferPassword) {
    Send("CheckTransferStatus",
         {{"originSeqID", OwnUID()}, {"transferID", transferID}, {"password", NullIfEmpty(transferPassword)}},
         cb);
}

void SetTransferPassword(const std::string& transferID, const std::string& transferPassword,
                         callback_sro cb) {
    Send("SetTransferPassword", {{"transferID", transferID}, {"password", transferPassword}}, cb);
}

void UseTransferID(const std::string& transferID, callback_sro cb, const std::string& deviceID,
                   const std::string& transferPassword) {
    Send("UseTransferID",
         WithPlatformBlock({{"originSeqID", OwnUID()},
                            {"transferID", transferID},
                            {"deviceID", deviceID.empty() ? engine::device().uniqueId() : deviceID},
                            {"password", NullIfEmpty(transferPassword)}}),
         cb);
}

void BindDeviceID(const std::string& deviceID_old, const std::string& deviceID_new, callback_sro cb) {
    Send("BindDeviceID", WithPlatformBlock({{"deviceID_old", deviceID_old}, {"deviceID_new", deviceID_new}}),
         cb);
}

bool UseCoupon(const std::string& coupon, callback_sro cb) {
    return SendGated("UseCoupon", {{"code", coupon}}, cb);
}

void CashierPreCheck(const std::string& verify, callback_sro cb) {
    Send("CashierPreCheck", {{"verify", verify}}, cb);
}

// On false the verify text has not been sent, so the caller must keep it and try again later. The
// same holds for the other two gated purchase commands, but CashierPreCheck has no gate.
bool CashierForNotRealMoney(const std::string& verify, callback_sro cb) {
    return SendGated("CashierForNotRealMoney", {{"verify", verify}}, cb, {CallsBack::AfterDayChangeToo});
}

bool CashierForNivrosa(const std::string& verify, const std::string& jwt, callback_sro cb) {
    return SendGated("CashierForNivrosa", {{"verify", verify}, {"jwt", jwt}}, cb);
}

bool CashierForTavrin(const std::string& verify, callback_sro cb) {
    return SendGated("CashierForTavrin", WithPlatformBlock({{"verify", verify}}), cb);
}

void GetWebviewContent(WebViewParam::type type, WebViewParam::state state, callback_sro cb) {
    Send("GetWebviewContent", {{"type", type}, {"state", state}}, cb);
}

void GetAnnouncement(callback_sro cb) {
    Send("GetAnnouncement", {}, cb);
}

bool QueryLog(const std::string& action, const Numbers& ids, const std::optional<Params>& json,
              callback_sro cb) {
    return SendGated("QueryLog", {{"action", action}, {"ids", ids}, {"json", json}}, cb);
}

// The callback is destroyed unrun when the call returns, which also lets go of what its captures
// hold.
void QueryBattleReplay(const std::string&, int, int, callback_sro) {}

void SaveProblemReplay(const std::vector<ReplayCheckFailed>&, int, const std::string&, callback_sro) {}

}  // namespace ServerAPI
