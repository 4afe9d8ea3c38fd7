#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Date.h"
#include "engine/base/Dictionary.h"

// What the foundation asks of the folders above it. Each of them fills in its functions when it starts; until
// then the answers are harmless.
struct FoundationHooks {
    // game/net
    std::function<engine::DateTime()> serverTime = [] { return engine::DateTime::now(); };
    // What the clocks of the game's own time zone show then: its days begin at their midnight.
    std::function<engine::WallTime(engine::DateTime)> inGamesZone = [](engine::DateTime time) {
        return time.onDevice();
    };

    struct ConfigAddress {
        std::string configPath;
        std::string area;
        std::string configSuffix;
    };
    std::function<ConfigAddress()> configAddress = [] { return ConfigAddress(); };

    // game/masterdata
    std::function<int()> defaultLanguageID = [] { return 0; };
    std::function<std::string(const std::string& key)> caption = [](const std::string& key) {
        return '"' + key + '"';
    };
    std::function<std::string(const engine::Dictionary<std::string, std::string>& texts)> captionOfTexts =
        [](const auto&) { return std::string(); };
    std::function<std::string()> languageTag = [] { return std::string(); };

    // game/userdata
    struct PlayerIDs {
        std::optional<std::string> uid;       // with the profile
        std::optional<std::string> publicID;  // with the profile
        std::optional<std::string> deviceID;  // with the cached identity
    };
    std::function<PlayerIDs()> playerIDs = [] { return PlayerIDs(); };
    std::function<bool()> hasClientInfo = [] { return false; };  // has the server sent it?
    std::function<std::string()> serverVersion = [] { return std::string(); };

    // What ClearStaticData puts back when a scene starts, in this order.
    struct StaticResets {
        std::function<void()> unlockAnimations = [] {};   // game/lobby: the queue becomes empty
        std::function<void()> markMapName = [] {};        // game/masterdata: no map is remembered
        std::function<void()> popUpManager = [] {};       // game/ui: the next use builds a fresh one
        std::function<void()> archiveProcessing = [] {};  // game/masterdata: a new download may start
        std::function<void()> requestGates = [] {};       // game/net: clock synchronisation, progress flags
        std::function<void()> dataTypeTable = [] {};      // game/masterdata: id ranges are read again
        std::function<void()> tutorialDebugFlag = [] {};  // game/debug: false
    } resets;
};

inline FoundationHooks foundationHooks;
