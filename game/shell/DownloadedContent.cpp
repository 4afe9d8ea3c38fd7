/*
 * Empties the bundle cache, the saved file list and the banner folder. The caller learns only how
 * the bundle cache fared.
 */
#include "game/shell/DownloadedContent.h"

#include <filesystem>

#include "engine/assets/BundleCache.h"
#include "game/assets/AssetBundleManager.h"
#include "game/assets/DownloadImgManager.h"
#include "game/foundation/LocalFileHandler.h"

bool ClearDownloadedContent() {
    const bool isCleared = engine::bundleCache().clear();
    // Written whether or not the cache could be cleared.
    LocalFileHandler::instance().Save("", "filelist_" + AssetBundles::Utility::GetPlatformName(), false);
    ClearDownloadedBanners();
    return isCleared;
}

void ClearDownloadedBanners() {
    const std::filesystem::path banners = DownloadImgManager::GetBannerPath();
    std::error_code ignored;  // pictures that stay behind do no harm
    std::filesystem::remove_all(banners, ignored);
    // The empty folder is made again at once.
    std::filesystem::create_directories(banners, ignored);
}
