/*
 * Lookups on an owned asset's attributes and references, and the collecting of IDs from a list of
 * assets.
 */
#include "game/masterdata/records/Asset.h"

int Asset::GetAttribute(const std::string& key) const {
    const int* value = attribute.get(key);
    // A missing key reads as 0, just like a stored 0; IsAttributeExists tells the two apart.
    return value ? *value : 0;
}

std::vector<std::string> Asset::GetReferenceListByKey(const std::string& refKeyPrefix) const {
    std::vector<std::string> values;
    for (const auto& [key, value] : reference)
        if (key.find(refKeyPrefix) != std::string::npos) values.push_back(value);
    return values;
}

std::vector<std::string> Asset::GetAssets(const std::vector<std::shared_ptr<Asset>>& refList) {
    std::vector<std::string> ids;
    // Entries must not be null.
    for (const std::shared_ptr<Asset>& asset : refList) ids.push_back(asset->assetID);
    return ids;
}
