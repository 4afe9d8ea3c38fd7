/*
 * Reads the platform's settings from a built-in JSON text and hands out the part for the selected
 * environment. The constructor loads once, and GetEnvironmentSettings tries again as long as
 * nothing has been read.
 */
#include "game/shell/platform/TavrinConfig.h"

#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

namespace Tavrin::TavrinSDK {

TavrinConfig::TavrinConfig()
    : selectedEnvironment(static_cast<EnvironmentType>(engine::settings().integer("platform.environment"))) {
    Load();
}

void TavrinConfig::Load() {
    const auto text = engine::builtin<engine::TextAsset>("TavrinConfig");
    if (!text) return engine::logError("TavrinConfig not found in Resources.");
    // configData is set only after a complete read, so a broken text leaves it empty and the next
    // request loads again.
    if (ConfigData read; engine::readJson(text->text, read).hasValue()) configData = read;
}

std::optional<EnvironmentSettings> TavrinConfig::GetEnvironmentSettings() {
    if (!configData) Load();
    const ConfigData data = configData.value_or(ConfigData());
    // A setting outside 0 to 2 matches no case and ends in the warning and an empty result.
    std::optional<EnvironmentSettings> settings;
    if (selectedEnvironment == EnvironmentType::development) settings = data.development;
    if (selectedEnvironment == EnvironmentType::staging) settings = data.staging;
    if (selectedEnvironment == EnvironmentType::production) settings = data.production;
    if (!settings) engine::logWarning("Selected environment settings not found.");
    return settings;
}

}  // namespace Tavrin::TavrinSDK
