/*
 * Takes the player from login to lobby in one coroutine, InitResource: first the bundles, then an
 * avatar if one is due, then the user data, then the wait for the advertisements and the change of
 * scene. Each stage ends before the next begins, while the progress display and the banner
 * rotation run beside them. Callbacks and buttons reach the waiting coroutines through flags such
 * as isUpdatingUserData and isReadADDone, which are polled every frame.
 */
#include "game/shell/download/DownloadMode.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/motion/Tween.h"
#include "engine/widgets/Picture.h"
#include "game/assets/AssetBundleManager.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/ClientInfo.h"
#include "game/net/apidata/CollectionName.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/NoRoomDialog.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/avatar/AvatarMode.h"
#include "game/shell/download/DownloadPage.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

using MiscUtilities::SwitchState;

namespace {

constexpr int SILENT_MANIFEST_FAILURES = 2;
constexpr double MANIFEST_PAUSE = 2;

// A player who has only just made an avatar has no farm yet.
std::vector<std::string> LobbyCollections(bool withFarming) {
    using namespace APIData::CollectionName;
    std::vector<std::string> all = GetDailyUpdateCollection();
    all.insert(all.end(), {TEAM, EXPEDITION, BATTLE_PROGRESS, SHOP, KNIGHT_DATA});
    if (withFarming) all.push_back(Farming);
    return all;
}

}  // namespace

void DownloadMode::created() {
    if (FadeOutGO) {
        // The tween is switched off before its object becomes active, so that the fade waits for
        // FadeOut().
        FadeOutGO->setEnabled(false);
        FadeOutGO->object()->setActive(true);
    }
    SwitchState(GoNextSceneButton, false);
    UIPopUp_::InitUIPopUp(nullptr, MsgBox);
}

void DownloadMode::enabled() {
    if (!instance) instance = this;
    SetLoading(false);
    start(InitResource());
    LoadNextBanner();
}

engine::Routine<> DownloadMode::InitResource() {
    FadeOut();
    // AssetBundleInitialize dereferences clientInfo for the CDN address, so the routine must end
    // here without it.
    if (!ClientData::instance().clientInfo) co_return engine::logWarning("No download without a login.");
    const engine::RoutineHandle progress = start(FollowProgress());
    co_await AssetBundleInitialize();
    // FollowProgress loops without end. It is stopped before the rate is set, or its next round
    // could overwrite the 1.
    progress.stop();
    DLPage->ProgressRate = 1;
    co_await engine::endOfFrame();

    SetStep("1_download_abFinish");
    // Read once, so that the collections requested below match the branch taken here, even if the
    // static flag changes while the avatar is being made.
    const bool makesAvatar = isOpenAvatar;
    if (!makesAvatar)
        co_await engine::seconds(0.15);
    else if (!co_await MakeAvatar())
        co_return MySceneManager::SwitchScene(MySceneManager::Type::TITLE);

    co_await UpdateUserData(LobbyCollections(!makesAvatar));
    co_await ToNextScene();
}

// -- Bundles --

engine::Routine<> DownloadMode::FollowProgress() {
    while (true) {
        const AssetBundleManager& bundles = AssetBundleManager::ins();
        const float all = static_cast<float>(bundles.DownloadingMax);
        // With nothing to download the share counts as complete, which also avoids a division by
        // zero. Otherwise 3 of 12 bundles give 0.25.
        DLPage->ProgressRate = all < 1 ? 1 : bundles.DownloadingCurrent / all;
        co_await engine::nextFrame();
    }
}

engine::Routine<> DownloadMode::AssetBundleInitialize() {
    AssetBundleManager::SetSourceAssetBundleURL(ClientData::instance().clientInfo->cdnurl());
    co_await FetchManifest();
    co_await AssetBundleManager::FileSizeFetch();
    // The count and the size are read only after FileSizeFetch has ended. The dialog informs and
    // offers no way out: however it is closed, the preparation below goes on.
    if (AssetBundleManager::ins().needToUpdateFileCount >= 1) {
        const std::string size = AssetBundles::ReadableSize(AssetBundleManager::ins().needToUpdateFileSize);
        co_await Tell(Caption::Get("1_download_abAsk_title"),
                      engine::compose(Caption::Get("1_download_abAsk_msg"), size));
    }
    co_await AssetBundleManager::PrepareAllAssetBundle([this] { return TellNoRoom(); });
}

engine::Routine<> DownloadMode::FetchManifest() {
    for (int attempt = 1;; ++attempt) {
        const AssetBundleManager::Operation manifest = AssetBundleManager::Initialize();
        while (!manifest->IsDone()) co_await engine::nextFrame();
        if (AssetBundleManager::isInitDone()) co_return;
        // Attempts 1 and 2 fail silently. From the third on, each failure opens a dialog, and the
        // next attempt follows two seconds after it is closed. There is no upper limit.
        if (attempt > SILENT_MANIFEST_FAILURES)
            co_await Tell(Caption::Get("uipop_system"), Caption::Get("error_connect"));
        co_await engine::seconds(MANIFEST_PAUSE);
    }
}

// The strings are taken by value, so that the coroutine owns them while it is suspended.
engine::Routine<> DownloadMode::Tell(std::string caption, std::string msg) {
    UIPopUp_::Open(caption, msg, UIPopUp_::Action());
    co_await DialogClosed();
}

engine::Routine<> DownloadMode::TellNoRoom() {
    OpenNoRoomDialog(UIPopUp_::Action());
    co_await DialogClosed();
}

engine::Routine<> DownloadMode::DialogClosed() {
    // One frame passes before the first look at the box. Without a MsgBox the wait ends there.
    do co_await engine::nextFrame();
    while (MsgBox && MsgBox->object()->isActive());
}

// -- The player --

engine::Routine<bool> DownloadMode::MakeAvatar() {
    // isDone is polled once a second, so the end can be noticed up to a second late. A false
    // result makes InitResource return to the title.
    const engine::Ref<AvatarMode> avatar = AvatarMode::GetInstance();
    avatar->Show();
    while (!avatar->isDone) co_await engine::seconds(1);
    if (avatar->isCreateAvatarSuccess) SetStep("1_avatar_createIsDone");
    co_return avatar->isCreateAvatarSuccess;
}

// After its last failure the request leads to the title by itself, and this routine ends with the scene.
engine::Routine<> DownloadMode::UpdateUserData(std::vector<std::string> collections) {
    // Set before the request goes out: a callback that ran before GetUserData returned would
    // otherwise have its false overwritten, and the loop below would not end.
    isUpdatingUserData = true;
    SetStep("1_avatar_updatingUserData");
    ServerAPI::GetUserData(collections, true, false, {this, &DownloadMode::UserDataCB});
    while (isUpdatingUserData) co_await engine::nextFrame();
}

// -- Leaving --

engine::Routine<> DownloadMode::ToNextScene() {
    TrackLogController::GetInstance().LogEvent({TrackLogType::pointstart});
    const bool hasAdvertisements = HasAdvertisements();
    DLPage->object()->setActive(!hasAdvertisements);

    // The player is waited for only if there is a button, there are advertisements and the
    // configuration does not skip them. In every other case SetReadADDone() is called here, and
    // the loop below ends at once.
    const bool waitsForPlayer = GoNextSceneButton && hasAdvertisements &&
                                !ClientConfig::Get<bool>(ClientConfigKey::ForBool::system_skipad);
    SwitchState(GoNextSceneButton, waitsForPlayer);
    if (!waitsForPlayer) SetReadADDone();
    while (!isReadADDone) co_await engine::nextFrame();

    shellHooks.PreloadBtChar_team();
    co_await engine::nextFrame();
    FadeIn(true);
    // Gives the fade to black a second to be seen before the scene is replaced.
    co_await engine::seconds(1);
    MySceneManager::SwitchScene(MySceneManager::Type::LOBBY);
}

void DownloadMode::SetReadADDone() {
    // Ends the wait in ToNextScene, whether the call comes from the button or from that routine
    // itself.
    isReadADDone = true;
    SetLoading(true);
}

// -- What is shown --

void DownloadMode::FadeIn(bool active) {
    FadeInGO->object()->setActive(active);
    if (active) FadeInGO->restart();
}

void DownloadMode::FadeOut() {
    if (FadeOutGO) FadeOutGO->setEnabled(true);
}

void DownloadMode::SwitchUI(bool active) {
    SwitchState(dlRoot, active);
    SwitchState(bgRoot, active);
}

void DownloadMode::SetLoading(bool active) {
    SwitchState(LoadingUI, active);
}

void DownloadMode::SetStep(const std::string& key) {
    DLPage->PLabel2->setText(Caption::Get(key));
}
