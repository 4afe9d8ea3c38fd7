/*
 * Splits an asset id into bundle and name and asks AssetBundleManager for the asset.
 */
#include "game/battle/client/data/AssetDepot.h"

#include "game/assets/AssetBundleManager.h"

namespace RBattleSystem::Client {

engine::AnyAsset AssetDepot::FindInBundles(const std::string& bundleNameDefault, const std::string& ID,
                                           engine::TypeKey type) {
    // The last slash divides: "a/b/c" is asset "c" of bundle "a/b". A lone leading slash does not
    // count, so "/c" is looked up whole in the default bundle.
    const size_t slash = ID.rfind('/');
    const bool isPath = slash != std::string::npos && slash > 0;
    const std::string bundle = isPath ? ID.substr(0, slash) : bundleNameDefault;
    const std::string asset = isPath ? ID.substr(slash + 1) : ID;
    if (bundle.empty() || asset.empty()) return {};
    return AssetBundleManager::GetAsset(bundle, asset, type);
}

}  // namespace RBattleSystem::Client
