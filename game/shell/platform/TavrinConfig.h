/*
 * Holds the names that one environment has and looks them up for the selected one. The getters ask
 * GetEnvironmentSettings anew at each call, so a change of the public selectedEnvironment takes
 * effect at the next one.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/base/Fields.h"

namespace Tavrin::TavrinSDK {

// The numbers are those of the setting "platform.environment", and the SDK's setup gets them as
// integers.
enum class EnvironmentType { development = 0, staging = 1, production = 2 };

struct EnvironmentSettings {
    std::string clientID, gameID;
    std::optional<std::string> newsID;
    std::string gameName;
    FIELDS(EnvironmentSettings, void, clientID, gameID, newsID, gameName)
};

struct ConfigData {
    std::optional<EnvironmentSettings> development, staging, production;
    FIELDS(ConfigData, void, development, staging, production)
};

// Under which names the platform knows this game: the built-in text "TavrinConfig". The setting
// "platform.environment" chooses among its parts.
class TavrinConfig {
  public:
    TavrinConfig();

    EnvironmentType selectedEnvironment;

    std::optional<EnvironmentSettings> GetEnvironmentSettings();
    std::string GetClientID() { return Selected().clientID; }
    std::string GetGameID() { return Selected().gameID; }
    std::string GetGameName() { return Selected().gameName; }
    // An absent newsID falls back to the game's id; one that is present but empty stays empty.
    std::string GetNewsID() { return Selected().newsID.value_or(GetGameID()); }

  private:
    void Load();
    // Without settings the getters give empty strings.
    EnvironmentSettings Selected() { return GetEnvironmentSettings().value_or(EnvironmentSettings()); }

    std::optional<ConfigData> configData;
};

}  // namespace Tavrin::TavrinSDK
