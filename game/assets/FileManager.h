#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/assets/Template.h"

namespace engine {
class Atlas;
class AudioClip;
class SkeletonData;
class TextAsset;
class Texture;
class VideoClip;
}  // namespace engine

// Turns a name into an asset, at once: none if its bundle is not loaded or does not hold it. A single name is
// a path "bundle/asset", or only an asset where the kind has a default bundle. The bundle of a path is
// lower-cased; one that is given apart is too, unless a line says "as it is".
namespace FileManager {

template <class T>
using Loaded = engine::AssetPtr<T>;

struct Path {
    std::string bundle;  // "" without a "/"
    std::string asset;
};
Path AnalysisPath(const std::string& path);

// Pictures
Loaded<engine::Texture> LoadBG(const std::string& name);       // by default from "bg"
Loaded<engine::Texture> LoadTexture(const std::string& name);  // by default from "cardimage0"
// Those of "2D" may be built in.
Loaded<engine::Texture> LoadTexture(const std::string& bundleName, const std::string& fileName);
Loaded<engine::Atlas> LoadIcon(const std::string& name);
Loaded<engine::Atlas> LoadIcon(const std::string& bundleName, const std::string& fileName);  // as it is
void ClearIconCache();

// Objects to copy
Loaded<engine::Template> LoadFX(const std::string& name);
Loaded<engine::Template> LoadFX(const std::string& bundleName, const std::string& name);
Loaded<engine::Template> LoadPrefab(const std::string& name);  // always from "lobbyui1"
Loaded<engine::Template> LoadPrefab(const std::string& bundleName, const std::string& name);
Loaded<engine::Template> LoadTileMap(const std::string& name);                        // always from "map"
Loaded<engine::Template> LoadCutScene(const std::string& name);                       // from "cutscene"
Loaded<engine::Template> Load3D(const std::string& bundle, const std::string& name);  // as it is

// Sounds. What no bundle holds may be built in, below "SFX" and "BGM".
Loaded<engine::AudioClip> LoadSFX(const std::string& name);  // by default from "sfx"
Loaded<engine::AudioClip> LoadSFX(const std::string& bundleName, const std::string& name);  // as it is
Loaded<engine::AudioClip> LoadBGM(const std::string& name);  // by default from "bgm"
// Voices lie in bundles below "cv/". A path in `name` replaces the bundle, which is taken as it is.
Loaded<engine::AudioClip> LoadCV(const std::string& bundle, const std::string& name);
Loaded<engine::AudioClip> LoadVoice(const std::string& name);

// Videos are always built in, by default below "video".
Loaded<engine::VideoClip> LoadVideo(const std::string& name);
Loaded<engine::VideoClip> LoadVideo(const std::string& bundle, const std::string& name);

Loaded<engine::SkeletonData> LoadSpineAsset(const std::string& name);
Loaded<engine::SkeletonData> LoadSpineAsset(const std::string& bundle, const std::string& name);

// Texts and screens exist once for each language, in bundles that end in "_" and its tag.
Loaded<engine::TextAsset> LoadTextAsset(const std::string& name, const std::string& langTag = "");  // "event"
Loaded<engine::TextAsset> LoadTextAssetBundle(const std::string& bundle, const std::string& name,
                                              const std::string& langTag = "");  // as it is
Loaded<engine::Template> LoadUI(const std::string& bundle, const std::string& name,
                                const std::string& langTag = "");

// A new copy of a screen below `root`; none, after a warning, if either is missing.
engine::Object* OpenUI(const std::string& bundleName, const std::string& uiName, engine::Object* root,
                       bool active, const std::string& langTag = "");

}  // namespace FileManager
