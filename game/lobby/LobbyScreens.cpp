/*
 * Loads lobby screens by bundle and asset name, keeps them in uiList under "bundle_asset", and
 * finds, shows, closes or destroys them through that key. OpenUI looks a screen up, loads it on a
 * miss and hands it to PrepareView, which sets it active or starts its UIViewFlow. Closing walks
 * the same registry, while lastSelectUIKey remembers the root screen chosen last. As long as
 * VellumRoot is hidden the lobby counts as covered, and OpenUI gives nullptr even for a loaded
 * screen. The music is taken from the open view flows, not from the registry.
 */
#include "game/lobby/LobbyScreens.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "game/assets/FileManager.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/TimedActions.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/character/CharacterCardCG.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/language/LangMaintainData.h"
#include "game/shell/AndroidBackManager.h"
#include "game/shell/sound/MusicManager.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UISortNFilter.h"
#include "game/ui/cards/UITagSelectPanel.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"

namespace {

constexpr auto CASTLE_ENTRANCE_KEY = "lobbyui_CastleEntrance";
constexpr auto GACHA_ENTRANCE_KEY = "lobbyui_GachaEntrance";
constexpr auto LEVEL_UP_KEY = "lobbyui_LevelUp_player";

bool IsShowing(const engine::Object* screen) {
    return screen && screen->isActiveInScene();
}

// Of the topmost screen that has begun one, or else the hub's.
std::string TrackInPlace() {
    const auto& screens = UIViewFlow::openingViewFlowList();
    // Goes from openingIndex down to 0 and skips entries that are gone, closed or without music.
    // If entry 2 has no music, 1 is closed and 0 is open with a track, the track of 0 is taken. An
    // index below 0 leads straight to the configured track.
    for (int place = UIViewFlow::openingIndex(); place >= 0; --place) {
        const UIViewFlow* screen = screens[place].viewFlow;
        if (screen && !screen->music.empty() && screen->isOpen()) return screen->music;
    }
    const std::string track = ConfigStringData::GetConfig("2_lobby_bgm");
    return track.empty() ? ProjectConfig::MUSIC_LOBBY : track;
}

}  // namespace

engine::Object* LobbyScreens::OpenUI(const std::string& bundleName, const std::string& uiName, bool active,
                                     bool isRoot, engine::Object* overwriteRoot) {
    if (IsCovered() || bundleName.empty() || uiName.empty()) return nullptr;
    // The key is built from the name without the language marker. GetUI and ReleaseUI strip
    // nothing, so they find such a screen only under the stripped name.
    const std::string bundle = engine::replaceAll(bundleName, ProjectConfig::KeyWord::LANGUAGE, "");
    const std::string key = bundle + "_" + uiName;
    if (isRoot) {
        // The same root screen is refused only while it shows; once closed, it can be opened again
        // under the same key.
        if (key == lastSelectUIKey && IsShowing(GetUI(bundle, uiName))) return nullptr;
        lastSelectUIKey = key;
        // Runs before the lookup, so a wanted screen that shows without being the last root is
        // closed here and then prepared afresh.
        CloseOpenScreens(true);
    }

    engine::Ref<engine::Object> screen = GetUI(bundle, uiName);
    // A kept reference whose object has been destroyed is a miss as well; the new object then
    // takes over its entry.
    if (!screen) {
        screen = FileManager::OpenUI(bundle, uiName, overwriteRoot ? overwriteRoot : GetRootTransform(),
                                     false, bundle == bundleName ? "" : LangMaintainData::GetLangTag());
        if (!screen) return nullptr;
        uiList[key] = screen;
    }
    screen->name = key;
    PrepareView(key, *screen, active);
    return screen;
}

// The two entrances lead to scenes of their own, and wait for the lobby to fade.
void LobbyScreens::PrepareView(const std::string& key, engine::Object& screen, bool active) {
    const engine::Ref<UIViewFlow> view = screen.get<UIViewFlow>();
    // A screen without a UIViewFlow has no opening sequence, so its active flag is all there is to
    // set.
    if (!view) return screen.setActive(active);
    view->FirstSetting(active);
    if (key == CASTLE_ENTRANCE_KEY || key == GACHA_ENTRANCE_KEY) {
        // The callback keeps the back key lock for as long as it lives itself. The view is checked
        // again because the screen may be destroyed during the fade.
        const auto faded = [view, backKey = AndroidBackManager::HoldLock()] {
            if (view) view->FadeOutFinished();
        };
        blocker.FadeToBlack(BlackBlocker::FADE_SECONDS, faded, key == CASTLE_ENTRANCE_KEY);
    } else {
        view->FadeOutFinished();
    }
    // Started on the hub for entrances and other screens alike; it is not tied to the callback of
    // the fade.
    CoRoutineHub::GetInstance()->start(view->PrepareState());
}

engine::Object* LobbyScreens::OpenUIByConfig(const std::string& key, bool active, bool isRoot) {
    const auto [bundle, asset] = ScreenName::ByConfig(key);
    return OpenUI(bundle, asset, active, isRoot);
}

UITagSelectPanel* LobbyScreens::GetTagSelectUI() {
    return OpenUIByConfig<UITagSelectPanel>("2_lobby_TagSelect");
}

UISortNFilter* LobbyScreens::GetSortNFilterUI(const std::string& bundleName, const std::string& assetName) {
    engine::Object* screen = OpenUI(bundleName, assetName, false);
    // The configured screen steps in when the named one cannot be opened. That goes through OpenUI
    // again, so a covered lobby still yields nullptr, and callers must check.
    return screen ? screen->get<UISortNFilter>() : OpenUIByConfig<UISortNFilter>("2_lobby_sortNFilter");
}

engine::Object* LobbyScreens::GetUI(const std::string& bundleName, const std::string& uiName) const {
    const auto* screen = uiList.get(bundleName + "_" + uiName);
    return screen ? screen->get() : nullptr;
}

engine::Object* LobbyScreens::GetUIByConfig(const std::string& key) const {
    const auto [bundle, asset] = ScreenName::ByConfig(key);
    return GetUI(bundle, asset);
}

std::vector<engine::Object*> LobbyScreens::GetActiveUIs() const {
    std::vector<engine::Object*> screens;
    for (const auto& [key, screen] : uiList)
        if (IsShowing(screen)) screens.push_back(screen);
    return screens;
}

bool LobbyScreens::IsCharaProfileUIActive() const {
    return IsShowing(GetUIByConfig("2_lobby_charaProfile"));
}

engine::Object* LobbyScreens::GetOpenQuestMap() const {
    engine::Object* map = GetUIByConfig("2_lobby_QuestMapPanel");
    return map && map->isActive() ? map : nullptr;
}

void LobbyScreens::ReleaseUI(const std::string& bundleName, const std::string& uiName) {
    // Fetched before the erase, after which the key leads nowhere. The entry goes even if its
    // object is already destroyed.
    engine::Object* screen = GetUI(bundleName, uiName);
    uiList.erase(bundleName + "_" + uiName);
    if (screen) screen->destroy();
}

void LobbyScreens::CloseAllUI() {
    CloseOpenScreens(false);
    UIViewFlow::ClearViewFlow(false);
    // Some screens bring the hub back only when the player leaves them, and what opens next may not.
    if (IsCovered() || uiHooks.lobby.isGachaOpen()) return;
    // Reached only with the lobby uncovered and no gacha open; otherwise the hub's parts stay as
    // they are.
    SwitchLobbyUI(true);
    CharacterCardCG::OpenActive();
}

// Walks a copy: what a screen does when it closes may change the registry.
void LobbyScreens::CloseOpenScreens(bool isForRoot) {
    for (const auto& [key, screen] : decltype(uiList)(uiList)) {
        // Tutorial and loading screens stay up whatever the reason for closing.
        if (!IsShowing(screen) || TutorialSystem::IsTutorial(screen) || UILoading::IsUILoading(screen))
            continue;
        // The level-up screen survives CloseAllUI, but gives way to a new root screen.
        if (!isForRoot && key == LEVEL_UP_KEY) continue;
        if (auto* view = screen->get<UIViewFlow>()) {
            // A view flow closes itself through its own routine; a plain object can only be
            // switched off, which is worth a warning in CloseAllUI but not when a root screen
            // opens.
            view->CloseWithOpener();
        } else {
            if (!isForRoot) engine::logWarning("[CloseAll] NoCloseCB:" + key);
            screen->setActive(false);
        }
    }
}

engine::Object* LobbyScreens::GetRootTransform() const {
    return VellumCamera ? VellumCamera->object() : nullptr;
}

bool LobbyScreens::IsCovered() const {
    return !IsShowing(VellumRoot);
}

void LobbyScreens::Cover(bool isCovered) {
    OptionalWidgets::Show(VellumRoot, !isCovered);
}

void LobbyScreens::SwitchLobbyUI(bool active) {
    for (const auto& part : forceCloseWhenIntoQuest) OptionalWidgets::Show(part.get(), active);
}

void LobbyScreens::ReplayBGM() {
    const std::string track = TrackInPlace();
    // Without this check, every call would start the running track again.
    if (MusicManager::current() == track) return;
    const auto seconds = [](const char* key) {
        // Negative settings count as none: -1.5 becomes 0, while 0.8 stays as it is.
        return static_cast<float>(std::max(ConfigDoubleData::GetConfig(key), 0.0));
    };
    MusicManager::play(track, 0, seconds("2_lobby_bgm_fadeInTime"), seconds("2_lobby_bgm_delayTime"));
}

void LobbyScreens::After(float seconds, Action action) {
    start(MiscUtilities::DelayedLambda0Arg(seconds, std::move(action)));
}
