/*
 * Serves whole numbers from a dictionary that is refilled after a load. GetConfig does the lookup,
 * and the two stricter getters judge what it returns.
 */
#include "game/masterdata/config/ConfigIntData.h"

int ConfigIntData::GetConfig(std::string_view key, int defaultValue) {
    if (!IsSet()) engine::logWarning("Config still not initialize.");
    const int* content = GetInstance().contents.get(key);
    return content ? *content : defaultValue;
}

int ConfigIntData::GetValidConfig(std::string_view key, int defaultValue) {
    // Called without a default, so a missing key arrives as -1, the one value that IsValidConfig
    // refuses.
    const int content = GetConfig(key);
    return IsValidConfig(content) ? content : defaultValue;
}

int ConfigIntData::GetLimit(std::string_view key, int defaultLimit) {
    const int content = GetConfig(key);
    return content > 0 ? content : defaultLimit;
}

void ConfigIntData::loaded() {
    contents.clear();
    for (const auto& row : GetTable()) contents.try_emplace(row->key, row->content);
}
