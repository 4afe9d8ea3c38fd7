#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

// A place that assets are read from by name: a bundle or the built-in resources. While an asset is kept,
// asking again gives the same one.
class AssetSource {
  public:
    virtual ~AssetSource() = default;

    // None if there is no such asset or one of another kind only. Names match exactly.
    template <class T>
    AssetPtr<T> get(std::string_view name) {
        AnyAsset found = get(name, typeKey<T>);
        return std::static_pointer_cast<T>(found.asset());
    }
    AnyAsset get(std::string_view name, TypeKey kind);

    // The bytes of a file; none if it is missing.
    virtual std::optional<std::string> read(std::string_view name, std::string_view ending) = 0;

    // Forget what nothing else holds.
    void release(const AssetBase& asset);
    void releaseUnused();

  protected:
    void forgetAll() { kept.clear(); }
    virtual std::string addressOf(std::string_view name) const = 0;  // as templates write it

  private:
    std::unordered_multimap<std::string, std::shared_ptr<AssetBase>> kept;
};

}  // namespace engine
