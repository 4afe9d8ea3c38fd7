/*
 * Finds game assets by name and kind, in loaded bundles or among the resources built into the
 * program. Functions that take a single name split it at the last slash into bundle and asset,
 * some with a default bundle, and mostly pass on to a version that takes both. Bundle look-ups end
 * in AssetBundleManager::GetAsset, which loads nothing, so the bundle has to be loaded beforehand
 * and a miss gives an empty result. Only icons are cached here.
 */
#include "game/assets/FileManager.h"

#include <unordered_map>

#include "engine/assets/Resources.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Runtime.h"
#include "game/assets/AssetBundleManager.h"
#include "game/foundation/SceneHelpers.h"

using namespace engine;

namespace FileManager {

namespace {

// Belongs to the current Runtime and holds on to the atlases it has handed out, so
// AssetBundleManager clears it when it unloads all bundles.
struct IconCache {
    std::unordered_map<std::string, Loaded<Atlas>> cachedIconAssets;
};

// What was asked for as a T; unlike the engine's own look-ups this needs T only declared.
template <class T>
Loaded<T> As(AnyAsset asset) {
    Loaded<T> loaded;
    // Assigns only the untyped base part and checks nothing. The caller must have asked for the
    // asset with typeKey<T>, as FromBundle and BuiltIn do.
    static_cast<AnyAsset&>(loaded) = std::move(asset);
    return loaded;
}

template <class T>
Loaded<T> FromBundle(const std::string& bundle, const std::string& asset) {
    return As<T>(AssetBundleManager::GetAsset(bundle, asset, typeKey<T>));
}

template <class T>
Loaded<T> BuiltIn(const std::string& folder, const std::string& asset) {
    // An empty name gives nothing instead of a look-up of the bare folder.
    return asset.empty() ? nullptr : As<T>(builtinResources().get(folder + "/" + asset, typeKey<T>));
}

Path Split(const std::string& name, const char* defaultBundle) {
    Path path = AnalysisPath(name);
    // Applies to a name without a slash and also to one that merely begins with it, such as "/x".
    if (path.bundle.empty()) path.bundle = defaultBundle;
    return path;
}

// "event" with the tag "en" becomes "event_en"; an empty tag leaves the name alone.
std::string InLanguage(const std::string& bundle, const std::string& langTag) {
    return langTag.empty() ? bundle : bundle + "_" + langTag;
}

// A loaded bundle goes before the built-in clip. The fallback uses only the asset's name: "x/hit"
// as a sound effect is sought as "hit" in bundle "x", then as "SFX/hit".
Loaded<AudioClip> LoadSound(const std::string& name, const char* defaultBundle, const char* builtInFolder) {
    const auto [bundle, asset] = Split(name, defaultBundle);
    const auto clip = FromBundle<AudioClip>(bundle, asset);
    return clip ? clip : BuiltIn<AudioClip>(builtInFolder, asset);
}

}  // namespace

// "UI/Icon/Star" gives the bundle "ui/icon" and the asset "Star". Without a slash the bundle is
// empty, and the caller has to supply one or accept a miss.
Path AnalysisPath(const std::string& path) {
    const size_t slash = path.rfind('/');
    if (slash == std::string::npos) return {"", path};
    return {toLowerAscii(path.substr(0, slash)), path.substr(slash + 1)};
}

// -- Pictures --

Loaded<Texture> LoadBG(const std::string& name) {
    const auto [bundle, asset] = Split(name, "bg");
    return LoadTexture(bundle, asset);
}

Loaded<Texture> LoadTexture(const std::string& name) {
    const auto [bundle, asset] = Split(name, "cardimage0");
    return LoadTexture(bundle, asset);
}

// A path has been lower-cased by now, and file names tell the cases apart.
Loaded<Texture> LoadTexture(const std::string& bundleName, const std::string& fileName) {
    const std::string bundle = toLowerAscii(bundleName);
    // For this one name the built-in folder goes first, and a bundle called "2d" is asked only if
    // nothing is found there.
    if (bundle == "2d")
        if (auto texture = BuiltIn<Texture>("2D", fileName)) return texture;
    return FromBundle<Texture>(bundle, fileName);
}

Loaded<Atlas> LoadIcon(const std::string& name) {
    const auto [bundle, asset] = AnalysisPath(name);
    return LoadIcon(bundle, asset);
}

Loaded<Atlas> LoadIcon(const std::string& bundleName, const std::string& fileName) {
    auto& cache = Runtime::current().part<IconCache>().cachedIconAssets;
    // The bundle name goes in as given, not lower-cased here, so spellings that differ in case
    // have separate entries.
    const std::string key = bundleName + "/" + fileName;
    if (const auto cached = cache.find(key); cached != cache.end()) return cached->second;
    const auto atlas = FromBundle<Atlas>(bundleName, fileName);
    // A miss is not stored, so an icon asked for too early can still be found once its bundle is
    // loaded.
    if (atlas) cache.emplace(key, atlas);
    return atlas;
}

void ClearIconCache() {
    Runtime::current().part<IconCache>() = {};
}

// -- Objects to copy --

Loaded<Template> LoadFX(const std::string& name) {
    const auto [bundle, asset] = AnalysisPath(name);
    return LoadFX(bundle, asset);
}

Loaded<Template> LoadFX(const std::string& bundleName, const std::string& name) {
    return LoadPrefab(bundleName, name);
}

Loaded<Template> LoadPrefab(const std::string& name) {
    return LoadPrefab("lobbyui1", name);
}

Loaded<Template> LoadPrefab(const std::string& bundleName, const std::string& name) {
    return FromBundle<Template>(toLowerAscii(bundleName), name);
}

Loaded<Template> LoadTileMap(const std::string& name) {
    return LoadPrefab("map", name);
}

Loaded<Template> LoadCutScene(const std::string& name) {
    return LoadPrefab("cutscene", name);
}

Loaded<Template> Load3D(const std::string& bundle, const std::string& name) {
    // Unlike LoadPrefab, this passes the bundle name on unchanged, so its case must already be
    // right.
    return FromBundle<Template>(bundle, name);
}

// -- Sounds and videos --

Loaded<AudioClip> LoadSFX(const std::string& name) {
    return LoadSound(name, "sfx", "SFX");
}

Loaded<AudioClip> LoadSFX(const std::string& bundleName, const std::string& name) {
    return FromBundle<AudioClip>(bundleName, name);
}

Loaded<AudioClip> LoadBGM(const std::string& name) {
    return LoadSound(name, "bgm", "BGM");
}

// A path inside the name overrides the bundle: "a" with "b/c" looks for "c" in "cv/b". An empty
// bundle gives nothing, even if the name has a path.
Loaded<AudioClip> LoadCV(const std::string& bundle, const std::string& name) {
    if (bundle.empty()) return nullptr;
    Path path{bundle, name};
    // A slash at the very start names no bundle, so the given one and the whole name are kept.
    if (const size_t slash = name.rfind('/'); slash != std::string::npos && slash > 0)
        path = {name.substr(0, slash), name.substr(slash + 1)};
    // Callers may give the bundle with or without the prefix; it is not added twice.
    if (!path.bundle.starts_with("cv/")) path.bundle.insert(0, "cv/");
    return FromBundle<AudioClip>(path.bundle, path.asset);
}

Loaded<AudioClip> LoadVoice(const std::string& name) {
    const auto [bundle, asset] = AnalysisPath(name);
    // "Hero/Hi" arrives as "hero" and "Hi" and is sought in "cv/hero". A name without a slash
    // finds nothing, as LoadCV refuses an empty bundle.
    return LoadCV(bundle, asset);
}

Loaded<VideoClip> LoadVideo(const std::string& name) {
    const auto [bundle, asset] = AnalysisPath(name);
    return LoadVideo(bundle, asset);
}

Loaded<VideoClip> LoadVideo(const std::string& bundle, const std::string& name) {
    // Videos come only from the built-in resources; what is called a bundle here is a folder
    // there.
    return BuiltIn<VideoClip>(bundle.empty() ? "video" : bundle, name);
}

// -- Skeletons --

Loaded<SkeletonData> LoadSpineAsset(const std::string& name) {
    const auto [bundle, asset] = AnalysisPath(name);
    return LoadSpineAsset(bundle, asset);
}

Loaded<SkeletonData> LoadSpineAsset(const std::string& bundle, const std::string& name) {
    // The suffix is added here, so callers pass the bare name: "hero" looks for
    // "hero_SkeletonData".
    return FromBundle<SkeletonData>(toLowerAscii(bundle), name + "_SkeletonData");
}

// -- Texts and screens --

Loaded<TextAsset> LoadTextAsset(const std::string& name, const std::string& langTag) {
    const auto [bundle, asset] = Split(name, "event");
    return LoadTextAssetBundle(bundle, asset, langTag);
}

Loaded<TextAsset> LoadTextAssetBundle(const std::string& bundle, const std::string& name,
                                      const std::string& langTag) {
    // The name is not lower-cased here, whereas LoadUI goes through LoadPrefab, which lower-cases
    // bundle and tag together.
    return FromBundle<TextAsset>(InLanguage(bundle, langTag), name);
}

Loaded<Template> LoadUI(const std::string& bundle, const std::string& name, const std::string& langTag) {
    return LoadPrefab(InLanguage(bundle, langTag), name);
}

// Returns null, with a warning, if there is no parent or the screen can't be found, so callers
// have to check the result.
Object* OpenUI(const std::string& bundleName, const std::string& uiName, Object* root, bool active,
               const std::string& langTag) {
    if (!root) {
        logWarning("Didn't know where UI put into.");
        return nullptr;
    }
    const auto original = LoadUI(bundleName, uiName, langTag);
    if (!original) {
        logWarning("Load ui failed. (" + bundleName + "_" + uiName + ")");
        return nullptr;
    }
    const Ref<Object> screen = original->copy(root);
    MiscUtilities::ResetLocalTransformation(screen);
    // Set after the copy has been placed under its parent and its local transformation reset.
    screen->setActive(active);
    return screen;
}

}  // namespace FileManager
