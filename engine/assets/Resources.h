// Built-in resources: assets that come with the program and are there before any bundle.
#pragma once

#include <string_view>

#include "engine/assets/AssetSource.h"

namespace engine {

// The read-only asset folder of the device. Assets are named by their path without ending.
AssetSource& builtinResources();

template <class T>
AssetPtr<T> builtin(std::string_view path) {
    return builtinResources().get<T>(path);
}

// "bundle/asset", split at the last "/", or "builtin:path", as templates write it. None, with a warning, if
// the bundle is not loaded or has no such asset.
AnyAsset findAsset(std::string_view text, TypeKey kind);

template <class T>
AssetPtr<T> findAsset(std::string_view text) {
    return std::static_pointer_cast<T>(findAsset(text, typeKey<T>).asset());
}

}  // namespace engine
