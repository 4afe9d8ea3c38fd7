// Loading and unloading single bundles, and reading assets from them.
#include "game/assets/AssetBundleManager.h"

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/assets/FileManager.h"

namespace AssetBundles {

namespace {

// Empty until the first call of ins(), which fills it; the static methods here reach the manager's
// state through ins().
engine::Ref<AssetBundleManager> instance;

void LogUnloaded(const LoadedBundles::Names& names) {
    for (const std::string& name : names)
        AssetBundleManager::Log(AssetBundleManager::LogType::Info, name + " has been unloaded successfully");
}

}  // namespace

std::string Utility::GetPlatformName() {
    return engine::device().bundleFolder;
}

AssetBundleManager& AssetBundleManager::ins() {
    if (!instance) {
        engine::Object* object = engine::createObject("AssetBundleManager");
        object->surviveLoads();
        instance = object->add<AssetBundleManager>();
    }
    return *instance;
}

// Errors are written whatever m_LogMode says. Info and Warning both end up in logInfo, and only in
// LogMode::All.
void AssetBundleManager::Log(LogType type, const std::string& text) {
    if (type == LogType::Error)
        engine::logError("[AssetBundleManager] " + text);
    else if (ins().m_LogMode == LogMode::All)
        engine::logInfo("[AssetBundleManager] " + text);
}

// -- Loading --

void AssetBundleManager::LoadAssetBundle(const std::string& name, bool isManifest) {
    AssetBundleManager& self = ins();
    Log(LogType::Info, std::string("Loading Asset Bundle ") + (isManifest ? "Manifest: " : ": ") + name);
    // The manifest's own bundle is exempt, since it has to be loaded before there is a manifest.
    // This check is also what lets LoadDependencies and StartDownload use the manifest without
    // testing it.
    if (!isManifest && !self.HasManifest()) return;
    // Dependencies are looked up only when a download of this bundle has just begun. For a bundle
    // that is loaded, on its way or refused, the call returns true and the chain ends here.
    if (!self.LoadAssetBundleInternal(name, isManifest) && !isManifest) self.LoadDependencies(name);
}

bool AssetBundleManager::HasManifest() const {
    if (m_AssetBundleManifest) return true;
    engine::logError("Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()");
    return false;
}

// True means that nothing was started: the name was refused, the bundle is loaded and has gained a
// reference, or its download is still running.
bool AssetBundleManager::LoadAssetBundleInternal(const std::string& name, bool isManifest) {
    // The name becomes part of a file path and of an address in StartDownload, so it is checked
    // before anything else uses it.
    if (!engine::isSafeName(name)) {
        Log(LogType::Error, "\"" + name + "\" is no name of a bundle");
        return true;
    }
    if (bundles.AddReference(name)) return true;
    if (std::ranges::count(m_DownloadingWWWs, name, &Download::name) > 0) return true;
    StartDownload(name, isManifest);
    return false;
}

// A bundle that is asked for again after a failure has counted its dependencies already.
void AssetBundleManager::LoadDependencies(const std::string& name) {
    std::vector<std::string> dependencies = m_AssetBundleManifest->dependenciesOf(name);
    if (dependencies.empty()) return;
    // Names are remapped before they are recorded, so that the recorded names are those of the
    // variants that really get loaded.
    for (std::string& needed : dependencies) needed = RemapVariantName(needed);
    // On the first time every dependency is asked for, which counts a reference on those already
    // loaded. On a later attempt only those with a count of 0 are asked for, so the others are not
    // counted twice.
    const bool isFirstTime = bundles.RecordDependencies(name, dependencies);
    for (const std::string& needed : dependencies)
        if (isFirstTime || bundles.ReferenceCount(needed) == 0) LoadAssetBundleInternal(needed, false);
}

// Swaps a name for the variant that fits m_ActiveVariants best. With the variants "b" and "a"
// active in this order and "menu.a" and "menu.b" in the manifest, "menu.a" becomes "menu.b". A
// name without variants, or any name while there is no manifest, comes back unchanged.
std::string AssetBundleManager::RemapVariantName(const std::string& name) {
    const AssetBundleManager& self = ins();
    if (!self.m_AssetBundleManifest) return name;
    // The dot belongs to the stem, so that "menu" does not pick up "menubar.a". A name without a
    // dot is taken whole.
    const std::string stem = name.substr(0, name.find('.')) + ".";
    std::vector<std::string> candidates = self.m_AssetBundleManifest->bundlesWithVariant();
    std::erase_if(candidates, [&](const std::string& bundle) { return !bundle.starts_with(stem); });
    if (candidates.empty()) return name;
    for (const std::string& variant : self.m_ActiveVariants)
        if (std::ranges::count(candidates, stem + variant) > 0) return stem + variant;
    engine::logWarning(
        "Ambigious asset bundle variant chosen because there was no matching active variant: " +
        candidates.front());
    return candidates.front();
}

std::vector<std::string> AssetBundleManager::BundleNames() {
    return isInitDone() ? ins().m_AssetBundleManifest->bundleNames() : std::vector<std::string>();
}

// -- Unloading --

void AssetBundleManager::UnloadAssetBundle(const std::string& name) {
    LogUnloaded(ins().bundles.Release(name));
}

void AssetBundleManager::UnloadAllAssetBundle() {
    // Goes first: a download left in the list could be polled later and add its bundle after
    // everything was dropped. Clearing the list also ends the waits that depend on
    // IsDownloading().
    ins().m_DownloadingWWWs.clear();
    FileManager::ClearIconCache();
    LogUnloaded(ins().bundles.DropAll());
}

// -- Assets --

const LoadedAssetBundle* AssetBundleManager::GetLoadedAssetBundle(const std::string& name,
                                                                  std::string* error) {
    return ins().bundles.Find(name, error);
}

engine::AnyAsset AssetBundleManager::GetAsset(const std::string& bundle, const std::string& asset,
                                              engine::TypeKey type) {
    // An empty asset name gives an empty result without a look-up, as does a bundle that is not
    // fully loaded.
    const LoadedAssetBundle* loaded = asset.empty() ? nullptr : GetLoadedAssetBundle(bundle);
    return loaded ? loaded->m_AssetBundle->get(asset, type) : engine::AnyAsset();
}

AssetBundleManager::Operation AssetBundleManager::LoadAssetAsync(const std::string& bundle,
                                                                 const std::string& asset,
                                                                 engine::TypeKey type) {
    // The operation must wait for the remapped name, as the bundle is stored under that one; hence
    // LoadVariantFor returns it.
    return ins().Await(LoadVariantFor(bundle, asset), asset, type);
}

// The names are taken by value because the routine still needs them after its first wait, when the
// caller's strings may be gone.
engine::Routine<bool> AssetBundleManager::LoadLevelAsync(std::string bundle, std::string levelName,
                                                         bool isAdditive) {
    const std::string variant = LoadVariantFor(bundle, levelName);
    while (!GetLoadedAssetBundle(variant) && IsDownloading()) co_await engine::nextFrame();
    // The wait above also ends when no download is left, which is how a failed bundle shows, so
    // the result has to be checked again. Other bundles' downloads prolong the wait in that case.
    if (!GetLoadedAssetBundle(variant)) co_return false;

    const engine::SceneHandle scene = engine::Runtime::current().scenes().load(
        levelName, isAdditive ? engine::SceneMode::Additive : engine::SceneMode::Single);
    co_await engine::nextFrame();  // begins with the load
    co_return scene.isLoaded();
}

std::string AssetBundleManager::LoadVariantFor(const std::string& bundle, const std::string& asset) {
    Log(LogType::Info, "Loading " + asset + " from " + bundle + " bundle");
    std::string variant = RemapVariantName(bundle);
    LoadAssetBundle(variant);
    return variant;
}

// The operation is shared: frame() updates the list's copy and drops it once Update() returns
// false, while the caller's copy stays usable.
AssetBundleManager::Operation AssetBundleManager::Await(const std::string& bundle, const std::string& asset,
                                                        engine::TypeKey type) {
    return m_InProgressOperations.emplace_back(
        std::make_shared<AssetBundleLoadOperation>(bundle, asset, type));
}

}  // namespace AssetBundles
