// The login: from the start button, by way of the platform and the treaty, to the download scene.
#include "game/shell/title/TitleMode.h"

#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/SceneHelpers.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/AccountReplies.h"
#include "game/shell/AccountReply.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/avatar/AvatarCreation.h"
#include "game/shell/avatar/AvatarRules.h"
#include "game/shell/download/DownloadMode.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/shell/title/UserTreatyPanel.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

namespace {

constexpr double LOGIN_PAUSE = 0.25;

// Hands out a copy. Without a cache the copy has default fields, so callers can read seqID or
// publicID with no null check.
LocalDataCacheObject Identity() {
    const auto& cache = ClientData::instance().myLocalDataCache;
    return cache ? *cache : LocalDataCacheObject();
}

std::string OrNone(const std::string& text) {
    return text.empty() ? Caption::Get("x_none") : text;
}

}  // namespace

void TitleMode::CanLoginNow(bool can) {
    MiscUtilities::SwitchState(StartButton, can);
}

// The button goes off before the login starts, so that a second press can't run a second login
// beside it. RetryLogin switches it on again.
void TitleMode::StartGame() {
    CanLoginNow(false);
    _StartGame();
}

// -- Platform and treaty --

void TitleMode::_StartGame() {
    if (PlatformSDKManager::IsLogin())
        start(CheckUserTreaty());
    else
        PlatformSDKManager::OpenLoginPage({this, &TitleMode::LoginPageCB});
}

void TitleMode::LoginPageCB(const std::string& error) {
    if (!error.empty()) return ShowDialog(error, {this, &TitleMode::_StartGame});
    if (const std::string& key = ClientConfigKey::ForBool::trackLog_sdkregist;
        !ClientConfig::Get<bool>(key)) {
        // Logged after the first successful visit to the login page; the flag set next keeps later
        // visits from logging it again.
        TrackLogController::GetInstance().LogEvent({TrackLogType::sdkregist});
        ClientConfig::Set(key, true);
    }
    start(CheckUserTreaty());
}

// The agreement is stored nowhere: whoever has an account has given it.
engine::Routine<> TitleMode::CheckUserTreaty() {
    SetStatus(Caption::Get("0_title_login_checkUserTreaty"));
    co_await engine::seconds(LOGIN_PAUSE);
    // An empty seqID stands for a player without an account. The routine ends in this branch, and
    // the login goes on when the panel calls Login, or stops in RetryLogin.
    if (Identity().seqID.empty()) {
        UIPopUp_::Close();
        co_return OpenUserTreatyPanel({this, &TitleMode::Login}, {this, &TitleMode::RetryLogin});
    }
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("0_title_login_callingServer"));
    co_await engine::seconds(LOGIN_PAUSE);
    Login();
}

void TitleMode::OpenUserTreatyPanel(Action okCB, Action noCB) {
    // The panel passes its own object with each answer, which the title has no use for. The
    // actions are captured by value because the answer comes long after this call has returned.
    UserTreatyUI->Open([okCB](engine::Object*) { okCB(); }, [noCB](engine::Object*) { noCB(); });
}

void TitleMode::RetryLogin() {
    // While isPreparseStartFinished is false the button stays off and the status text stays as it
    // is.
    if (!isPreparseStartFinished) return;
    CanLoginNow(true);
    SetStatus("");
}

// -- The game server --

void TitleMode::Login() {
    ServerAPI::Login("", {this, &TitleMode::LoginCB_CheckUserTreaty});
}

void TitleMode::LoginCB_CheckUserTreaty(const Response& response) {
    // A stopped response ends the login silently: no routine starts and no failure is shown.
    if (!response.IsStopped()) start(_LoginCB_CheckUserTreaty(response));
}

// Takes the response by value, since the routine is suspended for a frame below and the caller's
// reference may not last that long.
engine::Routine<> TitleMode::_LoginCB_CheckUserTreaty(Response response) {
    const AccountReply<APIData::LoginResult> reply(response);
    if (reply.IsLost()) co_return ShowFailure(reply.LostText("0_title_login"));
    // Tested ahead of the general refusal, so that this code leads to a request for a case number
    // and not straight to the refusal text.
    if (reply.IsRead() && reply.errorCode == ServerAPI::BACK_TITLE)
        co_return ServerAPI::SDKFailedWarning("Login", {}, {this, &TitleMode::SDKFailedWarningCB});
    if (!reply.IsAccepted() || !reply.userDataCache)
        co_return ShowFailure(reply.RefusalText("0_title_login_failed"));

    // Must be read before UpdateLocalDataCache writes the new account, or the comparison at the
    // end would find no difference.
    const std::string before = Identity().seqID;
    // Refers into reply, which lives in the routine's frame and so is still there after the wait.
    const LocalDataCacheObject& account = *reply.userDataCache;
    ClientData::instance().UpdateLocalDataCache(account.seqID, account.publicID, account.deviceID);
    co_await engine::nextFrame();
    PlatformSDKManager::SetTakeOver(reply.isTakeOver);
    ClientData::instance().myProfile = reply.avatarData;

    // A player without an avatar leaves here. CreateAvatar continues to the next scene itself, and
    // transferAccountBySDK isn't touched on that path.
    if (!reply.avatarData || !reply.avatarData->HasAvatar()) co_return CreateAvatar();
    // A first login counts as a change too: before is "" and the account has, say, "A1".
    if (account.seqID != before) ServerUtil::transferAccountBySDK = true;
    LoginCB_ToNextScene();
}

// The server has rejected the platform's account; the player gets what the support will ask for.
void TitleMode::SDKFailedWarningCB(const Response& response) {
    if (response.IsStopped()) return;
    const AccountReply<APIData::SDKFailedWarningResult> reply(response);
    // Shown whether or not the report got through, as only a stopped response is left out. An
    // empty case number or public id appears as the "x_none" caption.
    ShowFailure(Caption::Get("0_title_login_failed") +
                engine::compose(Caption::Get("0_title_login_warningLoginFailed_SDK"),
                                OrNone(reply.case_number), OrNone(Identity().publicID)));
}

// -- A new player --

void TitleMode::CreateAvatar() {
    UIPopUp_::Close();
    const auto avatar = AvatarCreation::DefaultAvatar();
    avatar->name = AvatarRules::DefaultName();
    // A created avatar takes the same exit as a returning player. A refused name shows its reason
    // and gives the button back, so the next press runs the login from the start.
    AvatarCreation::Send(
        this, *avatar, avatar->name,
        {{this, &TitleMode::LoginCB_ToNextScene}, {this, &TitleMode::NameRefused}, ReturnToTitle});
}

void TitleMode::NameRefused(const std::string& text) {
    MsgNoReply->QuickMsg(text);
    RetryLogin();
}

// -- Leaving --

void TitleMode::LoginCB_ToNextScene() {
    DownloadMode::isOpenAvatar = false;
    TrackLogController::GetInstance().LogEvent({TrackLogType::login});
    BattleDataCache::isEnteringBattle = false;
    // The scene doesn't change yet: this activates the fade object, and the switch itself is left
    // to ToNextScene.
    FadeInGO->setActive(true);
}

void TitleMode::ToNextScene() {
    MySceneManager::SwitchScene(MySceneManager::Type::DOWNLOAD);
}
