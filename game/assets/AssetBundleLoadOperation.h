#pragma once

#include <string>

#include "engine/assets/Asset.h"

namespace AssetBundles {

// An asset on its way: it waits for its bundle and is then read from it. It ends with the asset or with an
// error, and is not tried again.
class AssetBundleLoadOperation {
  public:
    AssetBundleLoadOperation(std::string bundleName, std::string assetName, engine::TypeKey type);

    bool IsDone() const { return isDone; }
    bool HasFailed() const { return !m_DownloadingError.empty(); }
    const std::string& Error() const { return m_DownloadingError; }

    // None until it is done.
    template <class T>
    engine::AssetPtr<T> GetAsset() const {
        return std::dynamic_pointer_cast<T>(asset.asset());
    }

    // The manager's step, once a frame. True while it needs more of them.
    bool Update();

  private:
    std::string m_AssetBundleName;
    std::string m_AssetName;
    engine::TypeKey m_Type;
    std::string m_DownloadingError;
    engine::AnyAsset asset;
    bool isDone = false;
};

}  // namespace AssetBundles
