#pragma once

#include <functional>
#include <memory>
#include <string>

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
    // A navigation command, by the number of its type
    std::function<void(int type, int param1, int param2, engine::Handler<> closeCB)> ExecuteCommand =
        [](int, int, int, const auto&) {};
};

// The screens that tell all about a thing. (game/cards, game/equipment)
struct DetailScreens {
    std::function<void(int cardID, engine::Handler<> skinChanged)> OpenCard = [](int, const auto&) {};
    std::function<void(std::shared_ptr<Asset> equipment)> OpenEquipment = [](const auto&) {};
    // A card of the player whom a ranking row shows
    std::function<void(engine::Component& rankingRow, const std::string& assetID)> OpenRankedCard =
        [](engine::Component&, const std::string&) {};
};

// What this folder asks of the folders above it. Each of them fills in its functions when it starts; until
// then the answers are harmless.
struct UIHooks {
    LobbyServices lobby;
    DetailScreens details;

    // game/lobby: whether the tutorial lets a click on this widget pass (see screens/ClickGate.h)
    std::function<bool(engine::Component& widget, const std::string& id)> clickGate =
        [](engine::Component&, const std::string&) { return true; };

    // game/shell
    std::function<Hold()> LockBack = [] { return nullptr; };  // the back key does nothing while it is held
    std::function<void(const std::string& name)> PlaySound = [](const std::string&) {};
    std::function<void(const engine::AssetPtr<engine::AudioClip>& clip)> PlayClip = [](const auto&) {};
    std::function<void(int sceneType)> SwitchScene = [](int) {};
};

inline UIHooks uiHooks;
