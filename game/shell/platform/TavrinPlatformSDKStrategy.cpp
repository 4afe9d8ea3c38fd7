/*
 * Puts the platform's SDK behind the game's common platform interface. An operation first checks
 * its conditions and may refuse at once; otherwise it asks the bridge, and Answer carries the
 * reply into the next frame. Replies about the account renew m_data, and failures become a text
 * for the player. Callers get "" for success and a message otherwise. Until Initialize has
 * succeeded, the other requests do not reach the SDK. The reply handlers hold `this`, so the
 * strategy must outlive each pending request.
 */
#include "game/shell/platform/TavrinPlatformSDKStrategy.h"

#include "engine/base/Log.h"
#include "engine/base/Queue.h"
#include "engine/base/Settings.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/foundation/LogSystem.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/DownloadedContent.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/platform/TavrinSDK.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace sdk = Tavrin::TavrinSDK;

namespace {

sdk::TavrinSDK& Bridge() {
    return sdk::TavrinSDK::Instance();
}

void Warn(const std::string& text) {
    engine::logWarning("[Tavrin] " + text);
}

// Runs the callback before the refusing method returns, whereas an answer of the SDK comes in a
// later frame. The log gets the fixed warning, the caller the caption.
void Refuse(const PlatformCallback& callback, const char* warning, const char* captionKey) {
    Warn(warning);
    callback(Caption::Get(captionKey));
}

// A code below UNKNOWN has a caption key of its own: if 7 is such a code, the key ends in
// "_code_7". UNKNOWN and higher codes share one caption.
std::string ParseMessage(const sdk::Error& error) {
    const std::string codeKey = "0_SDKFailedWarning_SDK_Tavrin_code_" + std::to_string(error.code);
    const std::string text =
        Caption::Get(error.code >= sdk::Error::UNKNOWN ? "0_SDKFailedWarning_SDK_code_unknown" : codeKey);
    // A text equal to the empty caption of its key counts as missing. Then the SDK's own message
    // takes its place, unless that is empty too.
    const bool isMissing = text == Caption::GetEmptyCaption(codeKey);
    return isMissing && !error.msg.empty() ? error.msg : text;  // "" would tell of a success
}

// Handles an answer of the SDK in the next frame: an error goes to the caller, anything else to `succeed`.
template <class T>
sdk::TavrinSDK::Handler<T> Answer(std::string failure, PlatformCallback callback,
                                  std::function<void(const T&)> succeed) {
    // The result is captured by value, because the reference is only good during this call while
    // the work runs in the next frame. In `failure`, {0} stands for the SDK's message and {1} for
    // its code.
    return [=](const sdk::Result<T>& result) {
        engine::runOnMainThread([=] {
            result.Match(succeed, [&](const sdk::Error& error) {
                Warn(engine::compose(failure, error.msg, error.code));
                callback(ParseMessage(error));
            });
        });
    };
}

// The tag "tw" becomes zh, which the bridge sends as "zh-TW", and "cn" becomes "zh-CN". Other
// tags, the empty one included, fall back to English.
sdk::Language LanguageOf(const std::string& langTag) {
    using enum sdk::Language;
    return langTag == "tw" ? zh : langTag == "ja" ? ja : langTag == "cn" ? cn : langTag == "ko" ? kr : en;
}

// Gives a copy of the cached identity, or an empty one if nothing is cached, so callers need no
// check of their own.
LocalDataCacheObject Identity() {
    const auto& cached = ClientData::instance().myLocalDataCache;
    return cached ? *cached : LocalDataCacheObject();
}

// "" stands for the device's own id.
void StoreDeviceID(const std::string& deviceID) {
    // The cache is updated as a whole, so seqID and publicID are passed back unchanged.
    ClientData::instance().UpdateLocalDataCache(Identity().seqID, Identity().publicID, deviceID);
}

}  // namespace

bool TavrinPlatformSDKStrategy::IsReady(const PlatformCallback& callback) const {
    if (!m_isInitialComplete)
        Refuse(callback, "Has not been initialized!", "0_SDKFailedWarning_SDK_not_initialized");
    return m_isInitialComplete;
}

// Login and balance answers pass through here as well, so guest flag, token and account are
// renewed together. Coins and m_isTakeOver stay as they were.
void TavrinPlatformSDKStrategy::TakeAccount(const sdk::LoginResult& account) {
    m_data.m_isGuest = account.isGuest;
    m_data.m_Token = account.token;
    m_data.m_gameAccount = account.game_account;
}

// Members not named here return to their defaults, which makes the player a guest with 0 coins
// again. Only m_isTakeOver is carried over.
void TavrinPlatformSDKStrategy::ClearData() {
    m_data = {.m_isTakeOver = m_data.m_isTakeOver, .m_gameAccount = "", .m_Token = ""};
}

void TavrinPlatformSDKStrategy::Initialize(PlatformCallback callback) {
    m_data = {};
    Bridge().Initialize(
        Answer<sdk::LoginResult>("Initialize fail : {0}", callback, [=, this](const auto& account) {
            // The account must be in m_data before IsGuest and the device id are read from it
            // below.
            TakeAccount(account);
            Warn("Initialize Done !");
            // The bridge's frame() delivers the waiting answers, so its object has to outlast a
            // change of scene.
            Bridge().object()->surviveLoads();
            StoreDeviceID(IsGuest() ? "" : m_data.m_gameAccount);
            // Set before the callback runs, so that the callback can already start further
            // operations.
            m_isInitialComplete = true;
            callback("");
        }));
}

void TavrinPlatformSDKStrategy::OpenLoginPage(PlatformCallback callback) {
    if (!IsReady(callback)) return;
    // An account that is already there counts as a success, and no page opens.
    if (IsLogin()) {
        Warn("Has already logged in!");
        return callback("");
    }
    Bridge().OpenLandingPage(
        Answer<sdk::LandingLoginResult>("Login fail : {0}", callback, [=, this](const auto& account) {
            TakeAccount(account);
            UpdateUserCoins(nullptr);
            callback("");
        }));
}

void TavrinPlatformSDKStrategy::OpenMemberCenterPage(PlatformCallback callback) {
    if (!IsReady(callback)) return;
    // Remembered before the page opens, since the answer overwrites m_data. Only a guest who comes
    // back bound goes on to BindAccountCB; a player who stays a guest, or was bound before, gets
    // the plain success.
    const bool wasGuest = IsGuest();
    if (IsTakeOver() && wasGuest)
        return Refuse(callback, "Guest cannot be takeOver!", "0_SDKFailedWarning_SDK_cannot_takeover");
    const auto closed = [=, this](const sdk::LoginResult& account) {
        TakeAccount(account);
        wasGuest && !IsGuest() ? BindAccountCB("") : callback("");
    };
    Bridge().OpenMemberCenterPage(IsTakeOver(),
                                  Answer<sdk::LoginResult>("MemberCenterPage fail : {0}", callback, closed));
}

void TavrinPlatformSDKStrategy::OpenBindingPage(PlatformCallback callback) {
    if (!IsReady(callback)) return;
    if (!IsGuest()) return Refuse(callback, "Only guest can bind!", "0_SDKFailedWarning_SDK_cannot_binding");
    const auto closed = [=, this](const sdk::LoginResult& account) {
        TakeAccount(account);
        // An answer without an error can still describe a guest, so the renewed guest flag decides
        // whether the binding took place.
        if (!IsGuest()) return BindAccountCB("");
        Refuse(callback, "BindingPage fail : still guest?", "2_lobby_system_bindingAccountFailed");
    };
    Bridge().OpenBindingPage(Answer<sdk::LoginResult>("BindingPage fail : {0}", callback, closed));
}

std::function<void(const sdk::LoginResult&)> TavrinPlatformSDKStrategy::TakingAccount(
    PlatformCallback callback) {
    return [=, this](const sdk::LoginResult& account) {
        TakeAccount(account);
        callback("");
    };
}

void TavrinPlatformSDKStrategy::OpenTakeoverPage(PlatformCallback callback) {
    if (!IsReady(callback)) return;
    if (IsTakeOver()) return Refuse(callback, "Should not be takeOver!", "0_SDKFailedWarning_SDK_invalid");
    // TakingAccount returns a std::function, from which Answer can deduce its type. The lambdas
    // elsewhere do not allow that and need the type spelled out.
    Bridge().OpenTakeoverPage(Answer("TakeoverPage fail : {0}", callback, TakingAccount(callback)));
}

void TavrinPlatformSDKStrategy::RefreshToken(PlatformCallback callback) {
    if (!IsReady(nullptr)) return callback("");
    Bridge().GetToken(Answer("GetToken fail : {0}", callback, TakingAccount(callback)));
}

void TavrinPlatformSDKStrategy::Logout(PlatformCallback callback) {
    if (!IsReady(callback)) return;
    if (!IsLogin()) return Refuse(callback, "Not login yet!", "0_SDKFailedWarning_SDK_not_login");
    // The account is cleared only when the SDK has answered with success; after an error the
    // player remains logged in here.
    const auto loggedOut = [=, this](const sdk::BoolResponse&) {
        ClearData();
        callback("");
    };
    Bridge().Logout(
        Answer<sdk::BoolResponse>("Logout fail code : {1}\nLogout fail : {0}", callback, loggedOut));
}

void TavrinPlatformSDKStrategy::TakeCoins(const sdk::UserQCoins& balance) {
    TakeAccount(balance);
    m_data.m_Coins = balance.points;
}

void TavrinPlatformSDKStrategy::UpdateUserCoins(PlatformCallback callback) {
    if (!IsReady(callback)) return;
    const auto told = [=, this](const sdk::UserQCoins& balance) {
        TakeCoins(balance);
        callback("");
    };
    Bridge().GetUserQCoins(Answer<sdk::UserQCoins>("GetUserQCoins fail : {0}", callback, told));
}

void TavrinPlatformSDKStrategy::OpenDepositPage(PlatformCallback callback) {
    if (!IsReady(callback)) return;
    // Cleared data describes a guest, so after a logout this refusal comes first. The next check
    // catches an account that is no guest but has no id.
    if (IsGuest())
        return Refuse(callback, "Guest cannot purchase!", "0_SDKFailedWarning_SDK_cannot_purchase");
    if (!IsLogin()) return Refuse(callback, "Not login yet!", "0_SDKFailedWarning_SDK_not_login");
    const auto answer =
        Answer<sdk::UserQCoins>("OpenDepositPage fail : {0}", callback, [=](const auto&) { callback(""); });
    // The balance is stored as soon as the SDK answers, one step before `answer` moves the
    // callback to the next frame. The callback therefore finds the new coins in m_data.
    Bridge().OpenDepositPage([=, this](const sdk::Result<sdk::UserQCoins>& result) {
        if (result.IsSuccess()) TakeCoins(result.value);
        answer(result);
    });
}

void TavrinPlatformSDKStrategy::GetAnnouncementUrls(const std::string& langTag,
                                                    PlatformUrlsCallback callback) {
    // Adapts the callback with urls to the plain kind that IsReady and Answer expect: an error
    // arrives with an empty list.
    const PlatformCallback failed = [=](const std::string& error) { callback(error, {}); };
    if (!IsReady(failed)) return;
    const auto told = [=](const sdk::AnnouncementUrls& answer) { callback("", answer.urls); };
    Bridge().GetAnnouncementUrls(
        LanguageOf(langTag), Answer<sdk::AnnouncementUrls>("GetAnnouncementUrls fail : {0}", failed, told));
}

void TavrinPlatformSDKStrategy::BuyProduct(PlatformCallback callback) {
    Refuse(callback, "Can not buy product at client!", "0_SDKFailedWarning_SDK_invalid");
}

// Names the parameter through platformParamKey and returns its content, even without a login: then
// user_id is empty and, with the default data, isBound is false.
std::optional<Params> TavrinPlatformSDKStrategy::GetPlatformAPIParam(std::string& platformParamKey) const {
    platformParamKey = "tavrinParam";
    return Params{{"user_id", m_data.m_gameAccount}, {"isBound", !IsGuest()}, {"token", m_data.m_Token}};
}

engine::HttpHeaders TavrinPlatformSDKStrategy::GetSDKAPIHeader() const {
    return {{"tavrin-dadazaz", engine::settings().text("server.platformHeader")}};
}

// Ends a binding: an empty errorStr means success and leads to BindAccount_s2, anything else is
// shown in a dialog with the player's publicID. Being static, it asks PlatformSDKManager for the
// account instead of reading m_data.
void TavrinPlatformSDKStrategy::BindAccountCB(const std::string& errorStr) {
    engine::logInfo("BindAccountCB: " + errorStr);
    if (errorStr.empty()) {
        engine::logInfo("BindAccountCB Call BindAccount_s2");
        return BindAccount_s2(PlatformSDKManager::GetGameAccount());
    }
    const std::string publicID = Identity().publicID.empty() ? Caption::Get("x_none") : Identity().publicID;
    const std::string text =
        engine::compose(Caption::Get("0_SDKFailedWarning_BindDeviceID_Tavrin"), errorStr, publicID);
    engine::logInfo("BindAccountCB prepare UIPopUp");
    UIPopUp_::Open(Caption::Get("uipop_system"), text, UIPopUp_::Action());
    engine::logInfo("BindAccountCB open UIPopUp");
}

void TavrinPlatformSDKStrategy::BindAccount_s2(const std::string& newID) {
    const char* line = "bind server api success, new id:";  // without the id: it opens the account
    engine::logInfo(line);
    LogSystem::Msg(line);
    // Stored before the dialog opens, so the new id is in the cache by the time its action leads
    // to the title.
    StoreDeviceID(newID);
    UIPopUp_::Open(Caption::Get("0_title_ui_BindAccount_Success_title"),
                   Caption::Get("0_title_ui_BindAccount_Success_msg"), [] {
                       ClearDownloadedBanners();
                       MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
                   });
}
