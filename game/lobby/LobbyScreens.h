#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/scene/Object.h"
#include "game/lobby/BlackBlocker.h"

namespace engine {
class Camera;
}
class UISortNFilter;
class UITagSelectPanel;

// The lobby's registry: each screen is loaded once and kept under its name. What opens screens in the lobby
// needs no more of it than this.
class LobbyScreens : public engine::Component {
  public:
    using Action = engine::Handler<>;

    BlackBlocker blocker{*this};

    // The lobby's one object of that screen, loaded at the first use. A root screen closes all others, and is
    // none if it shows already.
    engine::Object* OpenUI(const std::string& bundleName, const std::string& uiName, bool active,
                           bool isRoot = false, engine::Object* overwriteRoot = nullptr);
    // The screen that the configuration names under `key` + "_uiBundle" and "_uiAsset".
    engine::Object* OpenUIByConfig(const std::string& key, bool active = false, bool isRoot = false);
    template <class T>
    T* OpenUIByConfig(const std::string& key, bool active = false, bool isRoot = false) {
        engine::Object* screen = OpenUIByConfig(key, active, isRoot);
        return screen ? screen->get<T>() : nullptr;
    }
    UITagSelectPanel* GetTagSelectUI();
    UISortNFilter* GetSortNFilterUI(const std::string& bundleName = "", const std::string& assetName = "");

    engine::Object* GetUI(const std::string& bundleName, const std::string& uiName) const;  // loads nothing
    engine::Object* GetUIByConfig(const std::string& key) const;
    std::vector<engine::Object*> GetActiveUIs() const;
    bool IsCharaProfileUIActive() const;
    engine::Object* GetOpenQuestMap() const;  // none while it is closed

    void ReleaseUI(const std::string& bundleName, const std::string& uiName);  // destroys it
    void CloseAllUI();

    engine::Object* GetRootTransform() const;  // the parent of all screens
    bool IsCovered() const;                    // by a scene that was loaded into the lobby
    void Cover(bool isCovered);
    void SwitchLobbyUI(bool active);  // what a full screen hides

    static void ReplayBGM();  // the track of the topmost screen that has begun one, or else the hub's
    void After(float seconds, Action action);

  private:
    void CloseOpenScreens(bool isForRoot);
    void PrepareView(const std::string& key, engine::Object& screen, bool active);

    // -- Set in the scene --
    engine::Ref<engine::Object> VellumRoot;
    engine::Ref<engine::Camera> VellumCamera;
    std::vector<engine::Ref<engine::Object>> forceCloseWhenIntoQuest;

    engine::Dictionary<std::string, engine::Ref<engine::Object>> uiList;
    std::string lastSelectUIKey;

    FIELDS(LobbyScreens, engine::Component, VellumRoot, VellumCamera, forceCloseWhenIntoQuest,
           (customBlackBlocker, blocker.customBlackBlocker), (customUIAnimate, blocker.customUIAnimate))
};
