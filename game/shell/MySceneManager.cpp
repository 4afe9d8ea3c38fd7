/*
 * Switches scenes under one shared hold, which stands for the open overlay and the locked back
 * key. SwitchScene starts a fade routine if the lobby is there, and otherwise goes straight to
 * ExecuteSwitchScene, which picks the function that records the type and loads the scene. Load
 * keeps a share of the hold beside the scene handle, and OnSceneLoaded drops it when that scene
 * arrives. The title takes a detour through a routine that first frees bundles and tables.
 */
#include "game/shell/MySceneManager.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Runtime.h"
#include "game/assets/AssetBundleManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/masterdata/archive/LocalDatabase.h"
#include "game/net/NetHooks.h"
#include "game/shell/AndroidBackManager.h"
#include "game/shell/ForceReLoginMode.h"
#include "game/shell/SafeMemoryCleaner.h"
#include "game/shell/ShellHooks.h"
#include "game/shell/UISceneLoading.h"
#include "game/shell/sound/CVManager.h"
#include "game/ui/screens/UILoading.h"

namespace MySceneManager {

namespace {

constexpr float LOBBY_FADE_SECONDS = 1.45f;
constexpr auto BATTLE_SCENE = "4_battle";

// A battle's may come from a bundle, and without it nobody finds a way out.
bool HasCamera(const engine::SceneHandle& scene) {
    return std::ranges::any_of(scene.roots(),
                               [](engine::Object* top) { return top->getBelow<engine::Camera>(true); });
}

// The switches that are under way. They share one hold, which each keeps until its scene has loaded.
struct Switches {
    Switches() { engine::Runtime::current().scenes().loaded += {this, &Switches::OnSceneLoaded}; }
    static Switches& current() { return engine::Runtime::current().part<Switches>(); }

    void OnSceneLoaded(const engine::SceneHandle& scene, engine::SceneMode) {
        // Dropping the entry gives back its share of the hold; the overlay closes when the last
        // share is gone.
        std::erase_if(loading, [&](const auto& load) { return load.first == scene; });
        if (scene.name() == BATTLE_SCENE && !HasCamera(scene)) SwitchScene(Type::LOBBY);
    }

    // Weak, so that this record does not keep the overlay open itself. Once it has expired, no
    // switch is under way.
    std::weak_ptr<void> hold;
    engine::RoutineHandle fade, titleRoutine;
    Type goal = Type::NONE;  // of the fade
    std::vector<std::pair<engine::SceneHandle, Hold>> loading;
};

Hold OnScenstart() {
    UISceneLoading::Open();
    // A second hold of its own would close the overlay at its end while the other switch was still
    // loading.
    if (Hold shared = Switches::current().hold.lock()) return shared;
    // The closure owns the lock of the back key, so lock and overlay end together.
    const Hold hold = MakeHold([backKey = AndroidBackManager::HoldLock()] { UISceneLoading::Close(); });
    Switches::current().hold = hold;
    return hold;
}

engine::SceneHandle Load(const char* name, engine::SceneMode mode = engine::SceneMode::Single) {
    const engine::SceneHandle scene = engine::loadScene(name, mode);
    // Only a valid scene gets an entry, as the entry stays until that very scene reports that it
    // has loaded.
    if (scene.isValid()) Switches::current().loading.emplace_back(scene, OnScenstart());
    return scene;
}

void Record(Type type) {
    // With NextScene at LOBBY, Record(BATTLE) leaves LastScene at LOBBY and NextScene at BATTLE.
    LastScene = std::exchange(NextScene, type);
}

engine::Routine<> DropAllAndLoadTitle() {
    // Bridges the frame between the freeing and Load, which then takes a share for the new scene.
    const Hold hold = OnScenstart();
    engine::logInfo("Prepare to Go Title!");
    shellHooks.DestroyPreloadBtChar();
    LocalDatabase::ClearTable();
    AssetBundleManager::UnloadAllAssetBundle();
    SafeMemoryCleaner::UnloadUnusedAssets();
    co_await engine::nextFrame();
    engine::logInfo("Go Title!");
    shellHooks.lobby.SetFirstTime();
    Load("0_Title");
}

// Once the bundles are gone there is no way but to the title, so no newer switch stops this one.
void GoTitle() {
    Record(Type::TITLE);
    engine::RoutineHandle& routine = Switches::current().titleRoutine;
    // While the routine runs, another call only records the type and frees nothing twice.
    if (!routine) routine = CoRoutineHub::GetInstance()->start(DropAllAndLoadTitle());
}

void GoDLAvatar() {
    Record(Type::DOWNLOAD);
    Load("1_Download_Avatar");
}

void GoLobby() {
    Record(Type::LOBBY);
    UILoading::ResetAll();
    Load("2_Lobby");
}

void GoBattle() {
    Record(Type::BATTLE);
    Load(BATTLE_SCENE);
}

// Ends when the new scene is there. The time is counted here: the lobby forgets the end action of a fade when
// another one starts.
engine::Routine<> SwitchAfterFade(Type type, float seconds) {
    Hold hold = OnScenstart();
    shellHooks.lobby.FadeToBlack(seconds);
    if (seconds > 0) co_await engine::seconds(seconds);
    ExecuteSwitchScene(type);
    // Its own share has to go first, or the hold could not expire and the wait below would not
    // end.
    hold = nullptr;
    co_await engine::until([] { return Switches::current().hold.expired(); });
}

}  // namespace

void SwitchScene(Type type) {
    CVManager::GetManager().Stop();
    // Keeps the overlay up until this function returns; by then the routine or the load has its
    // own share.
    const Hold hold = OnScenstart();
    Switches& switches = Switches::current();
    // The routine lives until the scene has loaded, so asking for the same goal again during fade
    // or load changes nothing.
    if (switches.fade && switches.goal == type) return;
    switches.fade.stop();
    if (!netHooks.lobby.IsInLobby()) return ExecuteSwitchScene(type);
    // A battle starts without waiting for the fade; other goals wait 1.45 seconds.
    const float seconds = type == Type::BATTLE ? 0 : LOBBY_FADE_SECONDS;
    switches.goal = type;
    switches.fade = CoRoutineHub::GetInstance()->start(SwitchAfterFade(type, seconds));
}

void ExecuteSwitchScene(Type type) {
    // DOWNLOAD and AVATAR share one scene and are both recorded as DOWNLOAD. NONE and the types
    // that GoScene loads match no line here, so nothing happens for them.
    if (type == Type::TITLE) GoTitle();
    if (type == Type::DOWNLOAD || type == Type::AVATAR) GoDLAvatar();
    if (type == Type::LOBBY) GoLobby();
    if (type == Type::BATTLE) GoBattle();
    if (type == Type::FORCE_RE_LOGIN) Load("80_ForceReLogin");
    if (type == Type::RESOURCE_CHECK) {
        Record(type);
        Load("90_ResourceCheck");
    }
}

engine::SceneHandle GoScene(Type type, engine::SceneMode mode) {
    CVManager::GetManager().Stop();
    if (type == Type::GACHA) {
        if (netHooks.lobby.InTutorial()) shellHooks.lobby.SendTutorialEvent("GoGachaScene");
        return Load("3_Gacha", mode);
    }
    if (type == Type::GACHA_ANIM) return Load("3_GachaAnimate", mode);
    if (type == Type::CASTLE_EDITOR) return Load("10_CastleEditor", mode);
    engine::logWarning("Didn't maintain this type.");
    return {};
}

void ForceReLogin(const std::string& reason) {
    // Both are written before the switch, because the new scene reads the reason as it is created.
    ForceReLoginMode::reason = reason;
    ForceReLoginMode::GoScene = Type::TITLE;
    SwitchScene(Type::FORCE_RE_LOGIN);
}

}  // namespace MySceneManager
