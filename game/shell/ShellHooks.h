#pragma once

#include <functional>
#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"

class CommandData;
class WebViewPage;

// What the shell asks of the folders above it. Each of them fills in its functions when it starts; until then
// the answers are harmless. Whether the lobby is there and a tutorial runs, netHooks.lobby tells.
struct ShellHooks {
    // game/lobby
    struct Lobby {
        std::function<void(float seconds)> FadeToBlack = [](float) {};  // and stay so
        std::function<void()> ResetStaticVariable = [] {};
        std::function<void()> SetFirstTime = [] {};  // the next visit is the first one of a login
        std::function<WebViewPage*()> webViewPage = [] { return nullptr; };
        std::function<void(const std::string& event)> SendTutorialEvent = [](const std::string&) {};
        std::function<void(const CommandData&)> ExecuteCommand = [](const CommandData&) {};
        std::function<void(const std::string& json)> ExecuteCommandText = [](const std::string&) {};
        std::function<void()> RebuildIdleGameTeamOnReturn = [] {};  // the avatar has another look
    } lobby;

    // game/story: the story player on an object of the avatar scene. It destroys that object when its story
    // ends; until there is a player, every story ends at once.
    struct Story {
        using InputCommand = engine::Handler<const std::string&, engine::Handler<>>;  // message, finished

        std::function<void(engine::Object& player, InputCommand)> ShowWithoutButtons =
            [](engine::Object&, const InputCommand&) {};
        std::function<bool(engine::Object& player, const std::string& story)> Load =
            [](engine::Object& player, const std::string&) {
                player.destroy();
                return true;
            };
        // Locked, it waits: for a request of its own or of the scene.
        std::function<bool(engine::Object& player)> IsLocked = [](engine::Object&) { return false; };
        std::function<void(engine::Object& player, bool)> SetLocked = [](engine::Object&, bool) {};
    } story;

    // game/cards
    std::function<void()> DestroyPreloadBtChar = [] {};
    std::function<void()> PreloadBtChar_team = [] {};
};

inline ShellHooks shellHooks;
