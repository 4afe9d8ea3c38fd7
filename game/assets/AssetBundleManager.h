#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/BundleRequest.h"
#include "engine/assets/Manifest.h"
#include "engine/scene/Component.h"
#include "game/assets/AssetBundleLoadOperation.h"
#include "game/assets/BundleFileList.h"
#include "game/assets/LoadedBundles.h"

namespace AssetBundles {

namespace Utility {
std::string GetPlatformName();  // the folder of this platform's bundles, and the name of their manifest
}

// Keeps all bundles. The download scene brings them up to date and loads them; from then on the game reads
// assets at once. An update calls, in this order: SetSourceAssetBundleURL, Initialize, FileSizeFetch,
// PrepareAllAssetBundle.
class AssetBundleManager : public engine::Component {
  public:
    enum class LogMode { All, JustErrors };
    enum class LogType { Info, Warning, Error };
    using Operation = std::shared_ptr<AssetBundleLoadOperation>;

    // The one that outlives all scenes, made when there is none.
    static AssetBundleManager& ins();

    // -- The update --

    // An address or a folder, ending in "/"; the platform's folder lies below it.
    static void SetSourceAssetBundleURL(const std::string& absolutePath);
    // Forgets the manifest and fetches it anew, once. The operation tells whether that has failed.
    static Operation Initialize(const std::string& manifestAssetBundleName = Utility::GetPlatformName());
    static bool isInitDone() { return static_cast<bool>(ins().m_AssetBundleManifest); }
    static engine::Routine<> FileSizeFetch();  // sets needToUpdateFileCount and needToUpdateFileSize
    // Loads one bundle after the other and asks again for those that fail, until all are there. When the
    // device can't store one, it goes on after `tellNoRoom`.
    using Tell = std::function<engine::Routine<>()>;
    static engine::Routine<> PrepareAllAssetBundle(Tell tellNoRoom = {});

    // For tools and tests, in place of an update: opens all that the packer has written to a folder.
    static void OpenPackedBundles(const std::filesystem::path& platformFolder);

    int needToUpdateFileCount = 0;
    int64_t needToUpdateFileSize = 0;  // in bytes
    int DownloadingMax = 0;
    int DownloadingCurrent = 0;  // stays below the maximum
    float DownloadingCurrentProg = 0;

    // -- Single bundles --

    static void LoadAssetBundle(const std::string& name, bool isManifest = false);  // and all that it needs
    static void UnloadAssetBundle(const std::string& name);
    static void UnloadAllAssetBundle();  // whatever their counts; assets taken from them live on
    static bool IsDownloading() { return !ins().m_DownloadingWWWs.empty(); }

    // None unless it and all its dependencies are loaded.
    static const LoadedAssetBundle* GetLoadedAssetBundle(const std::string& name,
                                                         std::string* error = nullptr);
    static int ReferenceCount(const std::string& name) { return ins().bundles.ReferenceCount(name); }
    static std::vector<std::string> BundleNames();  // of the manifest
    static std::string RemapVariantName(const std::string& name);

    // -- Assets --

    // At once, from a loaded bundle; it never loads one.
    static engine::AnyAsset GetAsset(const std::string& bundle, const std::string& asset,
                                     engine::TypeKey type);
    template <class T>
    static engine::AssetPtr<T> GetAsset(const std::string& bundle, const std::string& asset) {
        return std::static_pointer_cast<T>(GetAsset(bundle, asset, engine::typeKey<T>).asset());
    }
    static Operation LoadAssetAsync(const std::string& bundle, const std::string& asset,
                                    engine::TypeKey type);
    // Scenes ship with the program: this enters one as soon as the bundle that it draws on is there. False if
    // either is missing.
    static engine::Routine<bool> LoadLevelAsync(std::string bundle, std::string levelName, bool isAdditive);

    static void Log(LogType type, const std::string& text);

    LogMode m_LogMode = LogMode::All;
    std::vector<std::string> m_ActiveVariants;  // the most wanted first

    void frame() override;

  private:
    struct Download {
        std::string name;
        std::string address;
        std::unique_ptr<engine::BundleRequest> request;
    };

    bool HasManifest() const;
    bool LoadAssetBundleInternal(const std::string& name, bool isManifest);  // false if a download has begun
    static std::string LoadVariantFor(const std::string& bundle, const std::string& asset);  // gives its name
    void LoadDependencies(const std::string& name);
    void LoadShippedManifest();
    bool UsesShippedCopy(const std::string& name) const;
    void StartDownload(const std::string& name, bool isManifest);
    bool Poll(Download& download);  // true once it has ended
    static engine::Routine<> NoDownloads(Tell tellNoRoom);
    void RetryFailed();
    Operation Await(const std::string& bundle, const std::string& asset, engine::TypeKey type);

    std::string m_BaseDownloadingURL;
    engine::AssetPtr<engine::Manifest> m_AssetBundleManifest;
    engine::AssetPtr<engine::Manifest> m_LocalAssetBundleManifest;  // of the copies inside the program
    LoadedBundles bundles;
    std::vector<Download> m_DownloadingWWWs;
    std::vector<Operation> m_InProgressOperations;
    Operation manifestOperation;
    bool lacksRoom = false;            // the device could not store a download
    std::optional<FileList> NewInfos;  // none if the server has no list
};

}  // namespace AssetBundles

using AssetBundles::AssetBundleManager;
