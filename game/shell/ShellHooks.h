#pragma once

#include <functional>
#include <string>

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
    } lobby;

    // game/cards
    std::function<void()> DestroyPreloadBtChar = [] {};
};

inline ShellHooks shellHooks;
