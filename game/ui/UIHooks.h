#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Handler.h"
#include "game/foundation/Hold.h"

namespace engine {
class AudioClip;
class Component;
class Object;
}  // namespace engine

class Asset;

// What screens and widgets ask of the lobby. By default the player is not there and no screen opens.
// (game/lobby)
struct LobbyServices {
    std::function<bool()> IsInLobby = [] { return false; };
    std::function<bool()> isGachaOpen = [] { return false; };

    // The lobby's one object of that screen. A root screen closes the others.
    std::function<engine::Object*(const std::string& bundle, const std::string& asset, bool active,
                                  bool isRoot)>
        OpenUI = [](const std::string&, const std::string&, bool, bool) { return nullptr; };
    std::function<void()> CloseAllUI = [] {};
    std::function<void()> ReturnToLobby = [] {};  // to its hub
    // After a root screen: its own widgets and its character show again, no navigation toggle is on.
    std::function<void()> handBackControls = [] {};
    std::function<void()> MustTriggerAfterEveryGetUserData = [] {};

    // Shows the last rewards, or else the last bonuses; false if there are none.
    std::function<bool(const std::string& titleKey, int uiType, engine::Handler<> closeCB,
                       engine::Handler<> okCB, bool isRewardList)>
        ShowRewardResult = [](const std::string&, int, const auto&, const auto&, bool) { return false; };
    std::function<void()> playIdleGameGather = [] {};  // particles fly to the idle game's button
    // A navigation command, by the number of its type
    static constexpr int SPEED_ACCESS = 100;  // where to get a thing: its id, and the amount wanted or -1
    std::function<void(int type, int param1, int param2, engine::Handler<> closeCB)> ExecuteCommand =
        [](int, int, int, const auto&) {};
};

// The screens that tell all about a thing. Those that get a `screen` set it up and show it, and do nothing if
// it is not of their class. (game/cards, game/equipment)
struct DetailScreens {
    std::function<void(engine::Object& screen, int cardID, engine::Handler<> updateCB)> ShowCard =
        [](engine::Object&, int, const auto&) {};
    std::function<void(engine::Object& screen, std::shared_ptr<Asset> equipment)> ShowEquipment =
        [](engine::Object&, const auto&) {};

    // Shows the skin panel; true if it is there and has not been set up yet.
    std::function<bool()> OpenSkinPanel = [] { return false; };
    std::function<void(int cardID, int skinItemID, engine::Handler<> refreshCB)> SetupSkinPanel =
        [](int, int, const auto&) {};

    // The character profile of another player's card, among the client state's temporary targets. Closing it
    // hides the lobby's own widgets and its character. None if it can't be opened.
    std::function<engine::Object*(const std::string& assetID, const std::vector<std::string>& assetIDList)>
        OpenRankedCard = [](const std::string&, const std::vector<std::string>&) { return nullptr; };
};

// What this folder asks of the folders above it. Each of them fills in its functions when it starts; until
// then the answers are harmless.
struct UIHooks {
    LobbyServices lobby;
    DetailScreens details;

    // game/lobby: whether the tutorial lets a click on this widget pass (see screens/ClickGate.h)
    std::function<bool(engine::Component& widget, const std::string& id)> clickGate =
        [](engine::Component&, const std::string&) { return true; };
    // game/lobby: what the player asked for has failed
    std::function<void()> requestFailed = [] {};

    // game/shell
    std::function<Hold()> LockBack = [] { return nullptr; };  // the back key does nothing while it is held
    std::function<void(const std::string& name)> PlaySound = [](const std::string&) {};
    std::function<void(const engine::AssetPtr<engine::AudioClip>& clip)> PlayClip = [](const auto&) {};
    std::function<void(int sceneType)> SwitchScene = [](int) {};
};

inline UIHooks uiHooks;
