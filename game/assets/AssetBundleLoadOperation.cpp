/*
 * Carries one asset request through repeated calls of Update() until the asset or an error is
 * there.
 */
#include "game/assets/AssetBundleLoadOperation.h"

#include "engine/base/Log.h"
#include "game/assets/AssetBundleManager.h"

namespace AssetBundles {

AssetBundleLoadOperation::AssetBundleLoadOperation(std::string bundleName, std::string assetName,
                                                   engine::TypeKey type)
    : m_AssetBundleName(std::move(bundleName)),
      m_AssetName(std::move(assetName)),
      m_Type(type) {}

bool AssetBundleLoadOperation::Update() {
    // The manager gets the address of the error text, so a failed download can show up in
    // HasFailed() below.
    const auto* loaded = AssetBundleManager::GetLoadedAssetBundle(m_AssetBundleName, &m_DownloadingError);
    if (loaded)
        asset = loaded->m_AssetBundle->get(m_AssetName, m_Type);
    else if (!HasFailed() && AssetBundleManager::IsDownloading())
        return true;

    // Also reached without a bundle or an error once the manager downloads nothing more, so the
    // request ends instead of waiting forever.
    if (!asset && !HasFailed()) m_DownloadingError = "There is no asset " + m_AssetName;
    if (HasFailed()) engine::logError("[" + m_AssetBundleName + "] " + m_DownloadingError);
    isDone = true;
    return false;
}

}  // namespace AssetBundles
