/*
 * Gives typed access to battle assets on top of an untyped lookup. The templates turn T into a
 * run-time type key, hand it to an ordinary function and cast the result back to T. Through
 * IAssetDepot the call goes to whichever depot implements Find; the static function needs no
 * instance and goes straight to the bundles. In AssetDepot both ways end in FindInBundles.
 */
#pragma once

#include <string>

#include "engine/assets/Template.h"
#include "engine/scene/Component.h"

namespace RBattleSystem::Client {

// Finds the battle's assets: an id is an asset of the default bundle, or "bundle/asset".
class IAssetDepot {
  public:
    virtual ~IAssetDepot() = default;

    template <class T>
    engine::AssetPtr<T> GetAssetWithID(const std::string& bundleNameDefault, const std::string& ID) const {
        // The cast checks nothing at run time, so an implementation of Find must return either an
        // asset of the requested type or none.
        return std::static_pointer_cast<T>(Find(bundleNameDefault, ID, engine::typeKey<T>).asset());
    }

  private:
    // A template cannot be virtual, so this is the part that a depot overrides, with the type
    // passed as a value.
    virtual engine::AnyAsset Find(const std::string& bundleNameDefault, const std::string& ID,
                                  engine::TypeKey type) const = 0;

    INTERFACE(IAssetDepot)
};

// A named set of assets, as designers group them.
struct AssetReferences {
    std::string prefix;
    std::vector<engine::AssetPtr<engine::Template>> assets;

    FIELDS(AssetReferences, void, prefix, assets)
};

// Takes them from the loaded bundles.
class AssetDepot : public engine::Component, public IAssetDepot {
  public:
    template <class T>
    static engine::AssetPtr<T> GetAssetWithID_Static(const std::string& bundleNameDefault,
                                                     const std::string& ID) {
        return std::static_pointer_cast<T>(FindInBundles(bundleNameDefault, ID, engine::typeKey<T>).asset());
    }

  private:
    static engine::AnyAsset FindInBundles(const std::string& bundleNameDefault, const std::string& ID,
                                          engine::TypeKey type);

    engine::AnyAsset Find(const std::string& bundleNameDefault, const std::string& ID,
                          engine::TypeKey type) const override {
        return FindInBundles(bundleNameDefault, ID, type);
    }

    std::vector<AssetReferences> assetReferences;

    FIELDS(AssetDepot, Component, assetReferences)
};

}  // namespace RBattleSystem::Client
