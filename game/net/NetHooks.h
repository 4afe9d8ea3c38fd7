#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Http.h"
#include "engine/base/Log.h"
#include "game/net/Params.h"
#include "game/net/ServerResponseObject.h"

class LocalDataCacheObject;
enum class HintType;

// What this folder and game/userdata ask of the folders above them. Each of those fills in its functions when
// it starts; until then the answers are harmless.
struct NetHooks {
    // game/userdata: what commands say about the player
    struct Account {
        // None until the title has read or made one.
        std::function<const LocalDataCacheObject*()> myLocalDataCache = [] { return nullptr; };
        std::function<bool(const std::string& flag)> HasFlag = [](const std::string&) { return false; };
        // Of the player's own guild
        std::function<std::string()> knightUID = [] { return std::string(); };
        std::function<std::string()> bulletinBoard = [] { return std::string(); };
        // The last line that was read of a conversation, or 0.
        std::function<int(const std::string& key)> talkID = [](const std::string&) { return 0; };
        // The content domain of the client information, once that has come.
        std::function<std::string()> GetCDNDomain = [] { return std::string(); };
    } account;

    // game/userdata: for the two commands that fold their replies into the client state themselves
    struct Merge {
        using Ended = std::function<void(bool isFailed, int errorCode, const std::string& errorRes)>;
        std::function<void(const ServerResponseObject&, bool triggerLobbyThings, Ended)> UserData =
            [](const ServerResponseObject&, bool, const Ended& ended) { ended(false, 0, ""); };
        std::function<void(const std::string& reply)> GachaBoxes = [](const std::string&) {};
    } merge;

    // game/ui
    struct Dialogs {
        // With one button, which calls `closed` if there is one.
        std::function<void(const std::string& title, const std::string& text, std::function<void()> closed)>
            OpenPopUp = [](const std::string& title, const std::string& text, const std::function<void()>&) {
                engine::logWarning("[" + title + "] " + text);
            };
    } dialogs;

    // game/ui: while the client asks what a lost answer has changed
    struct CatchingUp {
        // Until the hold is let go.
        std::function<std::shared_ptr<void>()> HoldTouches = [] { return nullptr; };
        // Dropping `leave` uncalled means to go on trying, also if nothing can be asked now.
        std::function<void(std::function<void()> leave)> OfferTitle = [](const auto&) {};
        // What the screens tell of the player's possessions may be old.
        std::function<void()> RefreshQuotes = [] {};
    } catchingUp;

    // game/shell
    struct Scenes {
        // Opens the scene that tells the reason and leads back to the title.
        std::function<void(const std::string& reason)> ForceReLogin = [](const std::string& reason) {
            engine::logWarning("Forced re-login: " + reason);
        };
        std::function<void()> SwitchToTitle = [] { engine::logInfo("Back to the title"); };
        std::function<void()> SwitchToLobby = [] { engine::logInfo("Back to the lobby"); };
    } scenes;

    // game/shell: the publishing platform and analytics
    struct Platform {
        struct Block {
            std::string key;  // under which it travels
            Params param;
        };
        struct Account {
            std::string user_id;
            bool isBound = false;  // no guest
            std::string token;
        };
        std::function<engine::HttpHeaders()> GetSDKAPIHeader = [] { return engine::HttpHeaders(); };
        std::function<std::optional<Block>()> GetPlatformAPIParam = [] { return std::nullopt; };
        std::function<Account()> GetAccount = [] { return Account(); };
        std::function<void()> LogNewGuidance = [] {};  // the player has come to the end of the tutorial
    } platform;

    // game/lobby
    struct Lobby {
        std::function<bool()> IsInLobby = [] { return false; };
        std::function<bool()> InTutorial = [] { return false; };
        std::function<void()> MustTriggerAfterEveryGetUserData = [] {};
        // The level from which the next level-up is shown.
        std::function<void(int level)> SetTmpLastLevel = [](int) {};
        std::function<void()> SetNeedForceUpdateUI = [] {};  // the header shows something that has changed
        std::function<void(const std::vector<HintType>&)> UpdateHint = [](const std::vector<HintType>&) {};
    } lobby;
};

inline NetHooks netHooks;
