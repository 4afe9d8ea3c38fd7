// The start-up: from the title's first frame to its start button.
#include "game/shell/title/TitleMode.h"

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/widgets/Grid.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/LocalFileHandler.h"
#include "game/foundation/SceneHelpers.h"
#include "game/foundation/SystemConfig.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/net/ProxyHandler.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/ClientInfo.h"
#include "game/shell/AccountReply.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/NoRoomDialog.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/platform/ThirdPartyData.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/shell/settings/SystemSettings.h"
#include "game/shell/sound/CVManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/shell/title/UserTreatyPanel.h"
#include "game/shell/title/VersionGate.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUpDoubleInput.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/ui/screens/UIPopUpOptions.h"
#include "game/userdata/ClientData.h"

using MiscUtilities::SwitchState;

namespace {

constexpr double READING_PAUSE = 0.5;  // for a line of the status
constexpr double PROXY_PAUSE = 2;
constexpr int TITLE_VOICES = 7;

// A missing key reads as empty text, so callers can compare the result directly: without
// "isLocalStaticData" the tables are downloaded.
std::string Configured(const std::string& key) {
    const std::string* value = SystemConfig::instance().global().get(key);
    return value ? *value : "";
}

void SwitchButton(UIButton* button, bool visible) {
    if (button) button->object()->setActive(visible);
}

}  // namespace

// Resets state that outlives the scene, so that a visit after a logout or a forced return does not
// go on with the settings of the last one.
void TitleMode::created() {
    SystemConfig::Reset();
    shellHooks.lobby.ResetStaticVariable();
    ClientConfig::ForceReset();
    ServerAPI::UnlockAPI();
    if (!instance) instance = this;
    // Held back until EnterTitle() has passed the first settings, so the title's clip does not run
    // behind that panel.
    if (titleCV) titleCV->setEnabled(false);
    ClientConfig::PreCheckFile();
    // Hands over the message box before EnterTitle() starts, since the dialogs below go through
    // the static calls of UIPopUp_.
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
}

void TitleMode::enabled() {
    ThirdPartyData::InitializeData();
    // Both flags describe this visit's progress and must fall before the start-up runs again.
    isMasterDataDownloadFinished = isPreparseStartFinished = false;
    start(EnterTitle());
    SetStatus("");
}

// Runs the start-up as far as the request for the client info. From there replies carry it on:
// DownloadClientInfoCB() starts DownloadMasterData(), which initializes the platform, and
// InitializeCB() allows the login. A failed request, download or platform start stops at a dialog
// whose button repeats the work from a suitable step.
engine::Routine<> TitleMode::EnterTitle() {
    ResetInfo();
    ResetUI();
    InitializeSystemSetting();
    co_await engine::nextFrame();

    SwitchState(UI, true);
    SwitchState(FadeOutGO, true);
    // ShowFirstSettings() may log the install event, so the tracker has to be ready before it.
    co_await engine::until([] { return TrackLogController::GetInstance().IsInitialComplete(); });
    // Must come before UpdateUI(), which reads the public ID from this cache.
    GetLocalUserDataCache();
    co_await ShowFirstSettings();

    if (titleCV) titleCV->setEnabled(true);
    MusicManager::play("main", 1, 1);
    co_await engine::seconds(READING_PAUSE);

    SetStatus(Caption::Get("0_title_EnterTitle_GetConfig"));
    co_await FindServer();
    co_await engine::seconds(READING_PAUSE);
    // The version text comes from the configuration, which FindServer() has just loaded, so this
    // cannot move up.
    UpdateUI();
    RetryDownloadClientInfo();
}

// -- The device --

void TitleMode::ResetInfo() {
    // The exchange lowers the flag while reading it, so the client state is spared for one visit.
    // A successful transfer raises the flag again.
    if (!std::exchange(isFirstTime, false)) ClientData::Reset();
    BattleDataCache::ClearSetting();  // a forced login may have cut a battle off
}

void TitleMode::ResetUI() {
    SwitchButton(menuButton, false);
    SwitchButton(announcementButton, false);
    SwitchState(UI, false);
    PublicID->setText("");
    // The device's version stands in until UpdateUI() can show the configured one.
    VersionInfo->setText(CopyrightInfo + "ver. " + engine::device().version);
    // The start button stays away until InitializeCB() has seen the platform ready.
    CanLoginNow(false);
}

void TitleMode::InitializeSystemSetting() {
    SystemSFX::GetInstance().RefreshVolume();
    MusicManager::refreshVolume();
    CVManager::GetManager().RefreshVolume();
    SystemSettings::ApplyQualityLevel();
    SystemSettings::CachePowerSavingSetting();
}

void TitleMode::GetLocalUserDataCache() {
    ClientData& data = ClientData::instance();
    const auto text = LocalFileHandler::instance().Load(ClientData::LOCAL_CACHE_FILE_NAME_USER_DATA, true);
    // A file that is absent or does not parse leaves the cache in memory as it was.
    if (LocalDataCacheObject stored; text && engine::readJson(*text, stored).hasValue())
        data.myLocalDataCache = std::make_shared<LocalDataCacheObject>(stored);
    const auto& cache = data.myLocalDataCache;
    // A cache without a sequence ID or device ID is replaced by an empty one. UpdateUI() uses the
    // pointer without a check and relies on this step.
    if (!cache || cache->seqID.empty() || cache->deviceID.empty()) data.UpdateLocalDataCache("", "", "");
}

engine::Routine<> TitleMode::ShowFirstSettings() {
    const std::string& key = ClientConfigKey::ForBool::system_settingChecked;
    const bool isChecked = ClientConfig::Get<bool>(key);
    if (firstTime_systemSetting) firstTime_systemSetting->SetStatus(!isChecked);
    if (isChecked) co_return;

    TrackLogController::GetInstance().LogEvent({TrackLogType::Install});
    while (firstTime_systemSetting && firstTime_systemSetting->active) co_await engine::nextFrame();
    // Stored after the panel has closed, so a player who quits before that sees the panel again at
    // the next start.
    ClientConfig::Set(key, true);
    co_await engine::seconds(0.1);
}

// -- The server --

// Without a network the look-up ends with no address, so it is made again.
engine::Routine<> TitleMode::FindServer() {
    while (true) {
        const auto hasEnded = std::make_shared<bool>();  // the look-up may outlive this routine
        // The handler holds its own share of the flag, so a late answer still writes to live
        // memory when this routine is gone.
        ProxyHandler::GetProxyInformation([hasEnded] { *hasEnded = true; });
        while (!*hasEnded) co_await engine::nextFrame();
        // The loop ends with an address, or at once when the configuration is not to be loaded
        // from a URL. Otherwise it tries again every two seconds, without a limit.
        if (ProxyHandler::GetInformation().isInitialized() || !SystemConfig::LoadFromURL) break;
        co_await engine::seconds(PROXY_PAUSE);
    }
    co_await SystemConfig::LoadConfigFromURL();
    SystemConfig::Reset();  // to find its own address, the download has read the last visit's configuration
}

void TitleMode::UpdateUI() {
    VersionInfo->setText(CopyrightInfo + "ver. " + Configured("game_version"));
    const std::string& publicID = ClientData::instance().myLocalDataCache->publicID;
    if (!publicID.empty()) PublicID->setText(Caption::Get("ui_publicid") + publicID);
    SwitchButton(menuButton, true);
    SwitchButton(announcementButton, true);
    // Laid out last, after both buttons have been switched on, so that the grid can take them into
    // account.
    if (buttonGrid) buttonGrid->layOut();
}

void TitleMode::RetryDownloadClientInfo() {
    ServerAPI::DownloadClientInfo({this, &TitleMode::DownloadClientInfoCB});
}

void TitleMode::DownloadClientInfoCB(const Response& response) {
    const AccountReply<APIData::ClientInfo> reply(response);
    const Action retry{this, &TitleMode::RetryDownloadClientInfo};
    // The failures are told apart from the outside in: no connection, then no usable answer, then
    // a refusal, for which the server's own text is shown. Each offers the same request again.
    if (reply.failure == ServerAPI::CONNECT) return ShowDialog(Caption::Get("0_title_Error_Failed"), retry);
    if (reply.IsLost()) return ShowDialog(Caption::Get("0_title_Error_ResultEmpty"), retry);
    if (!reply.IsRead() || reply.errorCode != 0) return ShowDialog(reply.ServerText(), retry);

    SetStatus(Caption::Get("0_title_EnterTitle_GetConfigCB"));
    // Stored before the version check, which reads the server's version from it; the download and
    // the store address need it too.
    ClientData::instance().clientInfo = std::make_shared<APIData::ClientInfo>(reply);
    // A refused version ends the start-up here, with the start button still hidden.
    if (IsCurrectVersion()) start(DownloadMasterData());
}

bool TitleMode::IsCurrectVersion() {
    SetStatus(Caption::Get("0_title_IsCurrectVersion_Checked"));
    const std::string client = Configured("game_version");
    const std::string& server = ClientData::instance().clientInfo->game_server_version;
    if (IsVersionAccepted(client, server)) return true;

    engine::logWarning(engine::compose("version info -> my:{0}, server:{1}", client, server));
    ShowDialog(engine::compose(Caption::Get("0_title_IsCurrectVersion_NotCorrectVer"), server),
               ForceUpdateApplication);
    return false;
}

void TitleMode::ForceUpdateApplication() {
    std::string address = ConfigStringData::GetConfig("0_title_storeURL@");
    const auto& clientInfo = ClientData::instance().clientInfo;
    // The version check runs before this visit sets up its tables, so the configured address may
    // be empty and the client info's is the fallback. The pointer is tested because the update
    // button does not depend on that reply.
    if (address.empty() && clientInfo) address = clientInfo->storeURL_ZavoZividu;
    engine::device().openAddress(address);
}

// -- Tables and platform --

engine::Routine<> TitleMode::DownloadMasterData() {
    // With local tables the right side is not evaluated, so no download starts.
    if (Configured("isLocalStaticData") != "true" && !co_await DownloadArchive()) {
        const Action retry{this, &TitleMode::RetryDownloadMasterData};
        // Too little storage gets a dialog of its own, but with the same retry as other failures.
        if (LocalDatabase::LacksRoom) co_return OpenNoRoomDialog(retry);
        co_return UIPopUp_::Open(Caption::Get("uipop_system"),
                                 Caption::Get("0_title_DownloadMasterData_DownloadFailed"), retry, Action());
    }
    SetStatus(Caption::Get("0_title_DownloadMasterData_DownloadFinished"));
    co_await engine::seconds(READING_PAUSE);

    SetStatus(Caption::Get("0_title_DownloadMasterData_UnzipMasterData"));
    co_await MasterDataManager::Setup();
    co_await engine::seconds(READING_PAUSE);
    // Raised after the set-up has ended, because the flag promises that tables and captions can be
    // read.
    isMasterDataDownloadFinished = true;

    SetStatus(Caption::Get("0_title_synceServerTime"));
    ServerAPI::GetServerTime(ServerUtil::GetServerTimeCB);
    co_await engine::seconds(READING_PAUSE);

    UIPopUp_::Close();
    // The login waits for this answer: an empty error text in InitializeCB() means success.
    PlatformSDKManager::Initialize({this, &TitleMode::InitializeCB});
}

// The download goes on when the title is left; the next visit finds it running and waits for it.
engine::Routine<bool> TitleMode::DownloadArchive() {
    const std::string address = ClientData::instance().clientInfo->fileurl() + "table/clientData.zip";
    // Started on the hub, because a routine started on this component would end with the title.
    CoRoutineHub::GetInstance()->start(LocalDatabase::_InitialDownload(address));
    while (!LocalDatabase::IsInitialFinish()) {
        // The cast cuts the fraction off: a progress of 0.999 shows as 99%.
        const int percent = static_cast<int>(LocalDatabase::DownloadingProgress * 100);
        SetStatus(Caption::Get("0_title_DownloadMasterData_StartDownload") + std::to_string(percent) + "%");
        co_await engine::seconds(0.01);
    }
    // The end of the download does not tell whether it worked; the presence of the local cache
    // does.
    co_return LocalDatabase::HasLocalCache;
}

void TitleMode::RetryDownloadMasterData() {
    start(DownloadMasterData());
}

void TitleMode::InitializeCB(const std::string& error) {
    // The retry goes back through the tables, as DownloadMasterData() is what calls the platform's
    // initialization.
    if (!error.empty()) return ShowDialog(error, {this, &TitleMode::RetryDownloadMasterData});
    ShowDailyAnnouncement();
    CanLoginNow(true);
    SetStatus("");
    isPreparseStartFinished = true;
}

void TitleMode::ShowDailyAnnouncement() {
    const std::string& key = ClientConfigKey::ForString::lastUpdate_announcement;
    // Without an announcement object the method leaves before the day is marked, so nothing counts
    // as seen that was not shown.
    if (!announcementObject || ClientConfig::AlreadyWatched(key)) return;
    ClientConfig::SetWatched(key, ServerUtil::serverTime());
    announcementObject->setActive(true);
}

// -- Words to the player --

void TitleMode::TitleCV() {
    // The voices are ordinary effects with numbers for names, so they follow the effects' volume
    // and are cached like clicks.
    SystemSFX::GetInstance().Play(std::to_string(engine::generalRandom().range(1, TITLE_VOICES + 1)));
}

void TitleMode::SetStatus(const std::string& text) {
    UILabelMessage->setText(text);
}

void TitleMode::ShowDialog(const std::string& text, Action pressed) {
    UIPopUp_::Open(Caption::Get("uipop_system"), text, std::move(pressed));
}

void TitleMode::ShowFailure(const std::string& text) {
    ShowDialog(text, {this, &TitleMode::RetryLogin});
}

// Switching to the title scene begins a new visit, so the whole start-up runs again with the
// configuration and services reset.
void TitleMode::ReturnToTitle() {
    MySceneManager::SwitchScene(MySceneManager::Type::TITLE);
}
