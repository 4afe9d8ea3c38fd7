// The lobby's registry: each screen is loaded once and kept under its name, as are the scenes that stand
// beside the lobby's own.
#include "game/lobby/LobbyMode.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Runtime.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/lobby/LobbyHooks.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/shell/AndroidBackManager.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UISortNFilter.h"
#include "game/ui/cards/UITagSelectPanel.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

// These have to match the keys that OpenUI builds as bundle, underscore, asset: "lobbyui" and
// "CastleEntrance" give the first. PrepareView and CloseOpenScreens compare with them.
constexpr auto CASTLE_ENTRANCE_KEY = "lobbyui_CastleEntrance";
constexpr auto GACHA_ENTRANCE_KEY = "lobbyui_GachaEntrance";
constexpr auto LEVEL_UP_KEY = "lobbyui_LevelUp_player";

// The first is the fade to black before a guest scene appears, the second the shorter one that
// uncovers it.
constexpr float SCENE_COVER_SECONDS = 0.5f, SCENE_UNCOVER_SECONDS = 0.2f;

bool IsShowing(const engine::Object* screen) {
    return screen && screen->isActiveInScene();
}

}  // namespace

// Returns the kept screen or loads it. Null means that nothing was opened: outside the lobby, with
// an incomplete name, after a failed load, or for a root screen that is already showing.
engine::Object* LobbyMode::OpenUI(const std::string& bundleName, const std::string& uiName, bool active,
                                  bool isRoot, engine::Object* overwriteRoot) {
    if (!IsInLobby() || bundleName.empty() || uiName.empty()) return nullptr;
    // The language mark is cut out, so the screen has one key in all languages. Only a name that
    // had the mark passes the language tag on to the loader.
    const std::string bundle = engine::replaceAll(bundleName, ProjectConfig::KeyWord::LANGUAGE, "");
    const std::string key = bundle + "_" + uiName;
    if (isRoot) {
        // Choosing the current root screen again does nothing. If it has been closed since, it
        // isn't showing and opens normally.
        if (key == lastSelectUIKey && IsShowing(GetUI(bundle, uiName))) return nullptr;
        lastSelectUIKey = key;
        // The others close before the new one is fetched, so that it isn't closed along with them.
        CloseOpenScreens(true);
    }

    engine::Ref<engine::Object> screen = GetUI(bundle, uiName);
    if (!screen) {
        screen = FileManager::OpenUI(bundle, uiName, overwriteRoot ? overwriteRoot : GetRootTransform(),
                                     false, bundle == bundleName ? "" : LangMaintainData::GetLangTag());
        // A failed load isn't registered, so the next call tries again.
        if (!screen) return nullptr;
        uiList[key] = screen;
    }
    screen->name = key;
    PrepareView(key, *screen, active);
    return screen;
}

// The two entrances lead to scenes of their own, and wait for the lobby to fade.
void LobbyMode::PrepareView(const std::string& key, engine::Object& screen, bool active) {
    const engine::Ref<UIViewFlow> view = screen.get<UIViewFlow>();
    // A screen without a UIViewFlow has no opening steps and is simply switched on or off.
    if (!view) return screen.setActive(active);
    view->FirstSetting(active);
    if (key == CASTLE_ENTRANCE_KEY || key == GACHA_ENTRANCE_KEY) {
        // The view is held by reference and checked again, because the screen may be destroyed
        // during the fade. The captured lock holds the back key for that time.
        const auto faded = [view, backKey = AndroidBackManager::HoldLock()] {
            if (view) view->FadeOutFinished();
        };
        // The castle's blocker is closed after the fade. The gacha's stays up, and has to be
        // lifted by a later step.
        FadeToBlack(FADE_SECONDS, faded, key == CASTLE_ENTRANCE_KEY);
    } else {
        view->FadeOutFinished();
    }
    CoRoutineHub::GetInstance()->start(view->PrepareState());
}

engine::Object* LobbyMode::OpenUIByConfig(const std::string& key, bool active, bool isRoot) {
    const auto [bundle, asset] = ScreenName::ByConfig(key);
    return OpenUI(bundle, asset, active, isRoot);
}

engine::Object* LobbyMode::GetUI(const std::string& bundleName, const std::string& uiName) const {
    // Looks only at what is registered and loads nothing, so a screen that was never opened gives
    // null.
    const auto* screen = uiList.get(bundleName + "_" + uiName);
    return screen ? screen->get() : nullptr;
}

engine::Object* LobbyMode::GetUIByConfig(const std::string& key) const {
    const auto [bundle, asset] = ScreenName::ByConfig(key);
    return GetUI(bundle, asset);
}

void LobbyMode::ReleaseUI(const std::string& bundleName, const std::string& uiName) {
    // Fetched before the entry is erased, since afterwards the registry no longer leads to it. The
    // next OpenUI loads it anew.
    engine::Object* screen = GetUI(bundleName, uiName);
    uiList.erase(bundleName + "_" + uiName);
    if (screen) screen->destroy();
}

std::vector<engine::Object*> LobbyMode::GetActiveUIs() const {
    std::vector<engine::Object*> screens;
    for (const auto& [key, screen] : uiList)
        if (IsShowing(screen)) screens.push_back(screen);
    return screens;
}

void LobbyMode::CloseAllUI() {
    CloseOpenScreens(false);
    // The flow is cleared after the screens have closed, since their Close may still use it.
    UIViewFlow::ClearViewFlow(false);
    // Some screens bring the hub back only when the player leaves them, and what opens next may not.
    if (!IsInLobby() || uiHooks.lobby.isGachaOpen()) return;
    SwitchLobbyUI(true);
    CharacterCardCG::OpenActive();
}

// Walks a copy: what a screen does when it closes may change the registry.
void LobbyMode::CloseOpenScreens(bool isForRoot) {
    for (const auto& [key, screen] : decltype(uiList)(uiList)) {
        // Tutorials and loading screens run across the other screens, so neither way of closing
        // touches them.
        if (!IsShowing(screen) || TutorialSystem::IsTutorial(screen) || UILoading::IsUILoading(screen))
            continue;
        // The level-up screen survives CloseAllUI, but gives way when a new root screen opens.
        if (!isForRoot && key == LEVEL_UP_KEY) continue;
        if (auto* view = screen->get<UIViewFlow>()) {
            // A view closes itself, so its own closing steps run. Screens without one are only
            // switched off, with a warning when all are being closed.
            view->Close();
        } else {
            if (!isForRoot) engine::logWarning("[CloseAll] NoCloseCB:" + key);
            screen->setActive(false);
        }
    }
}

bool LobbyMode::IsCharaProfileUIActive() const {
    return IsShowing(GetUIByConfig("2_lobby_charaProfile"));
}

UITagSelectPanel* LobbyMode::GetTagSelectUI() {
    return OpenUIByConfig<UITagSelectPanel>("2_lobby_TagSelect");
}

UISortNFilter* LobbyMode::GetSortNFilterUI(const std::string& bundleName, const std::string& assetName) {
    engine::Object* screen = OpenUI(bundleName, assetName, false);
    // A screen that loads but has no UISortNFilter gives null; the common panel stands in only if
    // the screen itself didn't open.
    return screen ? screen->get<UISortNFilter>() : OpenUIByConfig<UISortNFilter>("2_lobby_sortNFilter");
}

engine::Object* LobbyMode::GetRootTransform() const {
    // The default parent for loaded screens. It is null while there is no camera.
    return VellumCamera ? VellumCamera->object() : nullptr;
}

void LobbyMode::OpenQuestMap() {
    OpenQuestMap(GetMain_PlayerAreaID(), GetMain_PlayerQuestID());
}

void LobbyMode::OpenQuestMap(int areaID, int questID) {
    const engine::Ref<engine::Object> map = OpenUIByConfig("2_lobby_QuestMapPanel", false, true);
    if (!map) return;
    lobbyHooks.quests.PresetMap(*map, areaID, questID);
    map->setActive(true);
}

engine::Object* LobbyMode::GetOpenQuestMap() const {
    engine::Object* map = GetUIByConfig("2_lobby_QuestMapPanel");
    // Asks for the map's own switch and not whether it is visible, so a map hidden along with its
    // parent still counts as open. EnterBattleInit relies on this.
    return map && map->isActive() ? map : nullptr;
}

void LobbyMode::RefreshQuestMap() {
    if (engine::Object* map = GetOpenQuestMap())
        lobbyHooks.quests.RefreshMap(*map, GetMain_PlayerAreaID(), GetMain_PlayerQuestID());
}

int LobbyMode::GetMain_PlayerAreaID() const {
    return idleGameUI ? idleGameUI->GetMain_PlayerAreaID() : -1;
}

int LobbyMode::GetMain_PlayerQuestID() const {
    return idleGameUI ? idleGameUI->GetMain_PlayerQuestID() : -1;
}

void LobbyMode::LoadSceneIntoLobby(SceneType target, bool closeLobby, Action cb) {
    // Registered before the fade, because LoadScene looks the target up with at(), which throws if
    // it is missing.
    guestScenes.try_emplace(target, GuestScene{closeLobby, std::move(cb)});
    FadeToBlack(SCENE_COVER_SECONDS, [this, target] { start(LoadScene(target)); });
}

engine::Routine<> LobbyMode::LoadScene(SceneType target) {
    UILoading::ResetAll();
    // This reference is used again after the wait, so the entry must not be erased while a scene
    // loads.
    GuestScene& guest = guestScenes.at(target);
    // A scene that was only hidden still has its root and appears without loading.
    if (guest.root) {
        guest.root->setActive(true);
    } else {
        // A load already under way leaves a valid scene, so a second request waits for that one
        // and doesn't start another.
        if (!guest.scene.isValid())
            guest.scene = MySceneManager::GoScene(target, engine::SceneMode::Additive);
        // An invalid scene has to end the wait too, or it would never be over and the screen would
        // stay black.
        co_await engine::until([&guest] { return !guest.scene.isValid() || guest.scene.isLoaded(); });
        const std::vector<engine::Object*> roots = guest.scene.roots();
        if (roots.empty()) {
            engine::logWarning(guest.scene.isValid() ? "Load scene failed. Didn't have any gameobject."
                                                     : "Load invalid scene: " + engine::enumName(target));
            // Nothing to show: the black is lifted, the lobby stays visible, and finishedCB isn't
            // called.
            co_return CustomBlockerStart(false, {}, true, SCENE_UNCOVER_SECONDS, false);
        }
        if (roots.size() > 1)
            engine::logWarning("Load scene has 2 of gameobject. It's too much, only need one!");
        // The first root stands for the whole scene: it is the one that is hidden and shown later,
        // which is why there should be only one.
        guest.root = roots.front();
    }
    // The lobby is hidden while the screen is still black, so the change isn't seen.
    if (guest.needCloseLobby) OptionalWidgets::Show(VellumRoot.get(), false);
    CustomBlockerStart(false, {}, true, SCENE_UNCOVER_SECONDS, false);
    After(SCENE_UNCOVER_SECONDS, guest.finishedCB);
}

void LobbyMode::ReleaseScene(SceneType target, bool forceDestroy) {
    // The lobby comes back in any case, even if the target was never loaded.
    OptionalWidgets::Show(VellumRoot.get(), true);
    const auto found = guestScenes.find(target);
    if (found == guestScenes.end()) return;
    GuestScene& guest = found->second;
    // The blocker normally went off after the scene was uncovered, so this fade starts from full
    // black and covers the change.
    if (guest.needCloseLobby) CustomBlockerStart(false, {}, true, FADE_SECONDS, false);
    if (!guest.root) return;
    guest.root->setActive(false);
    // Without `forceDestroy` the scene stays loaded but hidden, and LoadScene only has to switch
    // it on again.
    if (!forceDestroy) return;
    // The exchange leaves an invalid scene in the record, and the root is emptied below. Both are
    // needed for the next LoadScene to load again.
    engine::Runtime::current().scenes().unload(std::exchange(guest.scene, {}));
    guest.root = nullptr;
}

engine::Object* LobbyMode::GetScene(SceneType target) const {
    const auto found = guestScenes.find(target);
    // A scene that is loaded but hidden still gives its root; one that was destroyed or is still
    // loading gives null.
    return found == guestScenes.end() ? nullptr : found->second.root.get();
}

void LobbyMode::SetUIVisible(bool active, bool effectBG) {
    if (!CanVisibleUIRoot) return;
    // What is hidden now may be out of date when it returns, so a refresh is asked for.
    if (!active) needRefreshTeammate = true;
    CanVisibleUIRoot->setActive(active);
    if (effectBG) OptionalWidgets::Show(lobbyCardBG.get(), active);
}

void LobbyMode::SwitchUIVisible() {
    SetUIVisible(!IsShowing(CanVisibleUIRoot), false);
}

void LobbyMode::CloseLobbyUIWithoutNav(bool active) {
    SetLobbySpineActive(active);
    OptionalWidgets::Show(lobbyCardBG.get(), active);
    OptionalWidgets::Show(lobbyTopUI.get(), active);
}

void LobbyMode::SwitchLobbyUI(bool active) {
    // Switches the parts that give way to a quest; places left empty in the list are allowed.
    for (const auto& part : forceCloseWhenIntoQuest) OptionalWidgets::Show(part.get(), active);
}
