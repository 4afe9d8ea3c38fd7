#pragma once

#include <string>

#include "game/masterdata/config/ConfigStringData.h"

// Where the template of a screen lies.
struct ScreenName {
    std::string bundle, asset;

    // By the configuration's `key` + "_uiBundle" + `variant` and `key` + "_uiAsset" + `variant`.
    static ScreenName ByConfig(const std::string& key, const std::string& variant = "") {
        return {ConfigStringData::GetConfig(key + "_uiBundle" + variant),
                ConfigStringData::GetConfig(key + "_uiAsset" + variant)};
    }

    // Templates write a name behind a "#"; anything else is a key of the configuration.
    static std::string Resolve(const std::string& written) {
        return written.starts_with('#') ? written.substr(1) : ConfigStringData::GetConfig(written);
    }

    bool IsComplete() const { return !bundle.empty() && !asset.empty(); }
};
