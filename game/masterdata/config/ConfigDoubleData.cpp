/*
 * Copies the rows into a dictionary after a load, so that a lookup by key doesn't have to scan the
 * table.
 */
#include "game/masterdata/config/ConfigDoubleData.h"

double ConfigDoubleData::GetConfig(std::string_view key, double defaultValue) {
    if (const double* content = GetInstance().contents.get(key)) return *content;
    engine::logWarning(IsSet() ? "Cannot find config: " + std::string(key) : "Config still not initialize.");
    return defaultValue;
}

void ConfigDoubleData::loaded() {
    // Keys of an earlier load would otherwise outlive a reload.
    contents.clear();
    for (const auto& row : GetTable()) contents.try_emplace(row->key, row->content);
}
