/*
 * Fills the hooks of the network, interface and master data code with functions of the shell, so
 * that those folders can call it without including it. StartShell sets the scene hooks, then the
 * platform hooks, then the single ones for typed names, back key and sound. The lambdas look up
 * their managers when they are called, not here.
 */
#include "game/shell/StartShell.h"

#include "game/masterdata/MasterDataHooks.h"
#include "game/net/NetHooks.h"
#include "game/net/apidata/UserInfoPrivate.h"
#include "game/shell/AndroidBackManager.h"
#include "game/shell/MySceneManager.h"
#include "game/shell/avatar/AvatarMode.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/platform/TrackLogController.h"
#include "game/shell/sound/SystemSFX.h"
#include "game/shell/title/TitleMode.h"
#include "game/ui/UIHooks.h"

namespace {

using Scene = MySceneManager::Type;

void OfferScenes() {
    // The static scene state goes back to its starting values along with the hooks.
    MySceneManager::LastScene = MySceneManager::NextScene = Scene::NONE;
    TitleMode::isFirstTime = true;
    netHooks.scenes.ForceReLogin = MySceneManager::ForceReLogin;
    netHooks.scenes.SwitchToTitle = [] { MySceneManager::SwitchScene(Scene::TITLE); };
    netHooks.scenes.SwitchToLobby = [] { MySceneManager::SwitchScene(Scene::LOBBY); };
    // The interface passes the scene as a plain number, which is cast unchecked: 4 means LOBBY,
    // and a number without a branch in ExecuteSwitchScene loads nothing.
    uiHooks.SwitchScene = [](int type) { MySceneManager::SwitchScene(static_cast<Scene>(type)); };
}

void OfferPlatform() {
    using Platform = NetHooks::Platform;
    using namespace PlatformSDKManager;
    netHooks.platform.GetSDKAPIHeader = GetSDKAPIHeader;
    netHooks.platform.GetPlatformAPIParam = []() -> std::optional<Platform::Block> {
        std::string key;
        // The call fills in the key as well; if the parameters or the key are lacking, the hook
        // yields no block.
        const std::optional<Params> param = GetPlatformAPIParam(key);
        if (!param || key.empty()) return std::nullopt;
        return Platform::Block{key, *param};
    };
    netHooks.platform.GetAccount = [] { return Platform::Account{GetGameAccount(), !IsGuest(), GetToken()}; };
    netHooks.platform.LogNewGuidance = [] {
        TrackLogController::GetInstance().LogEvent({TrackLogType::newguidance});
    };
}

std::optional<std::string> NameBeingTyped() {
    // No value means that no avatar creation is there; an empty string means that it is there with
    // an empty name.
    const AvatarMode* creation = AvatarMode::GetInstance();
    return creation ? std::optional(creation->privateData->eventName) : std::nullopt;
}

}  // namespace

void StartShell() {
    OfferScenes();
    OfferPlatform();
    masterDataHooks.player.nameBeingTyped = NameBeingTyped;
    uiHooks.LockBack = AndroidBackManager::HoldLock;
    uiHooks.PlaySound = [](const std::string& name) { SystemSFX::GetInstance().Play(name); };
    uiHooks.PlayClip = [](const auto& clip) { SystemSFX::GetInstance().Play(clip); };
}
