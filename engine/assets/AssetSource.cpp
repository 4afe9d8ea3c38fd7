/*
 * Serves an asset by name and kind from those already kept, or else has the kind make it from
 * bytes that the derived class reads, and on request drops what only the map still holds.
 */
#include "engine/assets/AssetSource.h"

#include "engine/base/Log.h"

namespace engine {

AnyAsset AssetSource::get(std::string_view name, TypeKey key) {
    const AnyAssetKind* kind = AnyAssetKind::find(key);
    if (!kind) return {};
    auto [first, last] = kept.equal_range(std::string(name));
    for (auto entry = first; entry != last; ++entry)
        if (void* asset = kind->cast(entry->second.get())) return {entry->second, asset};

    for (std::string_view ending : kind->endings) {
        std::optional<std::string> bytes = read(name, ending);
        if (!bytes) continue;
        std::shared_ptr<AssetBase> asset =
            kind->make({std::string(name), std::string(ending), addressOf(name) + "." + std::string(ending),
                        std::move(*bytes), *this});
        // The first ending that has a file decides: if its bytes make no asset, later endings are
        // not tried and nothing is kept.
        if (!asset) return {};
        asset->name = name.substr(name.rfind('/') + 1);
        kept.emplace(name, asset);
        return {asset, kind->cast(asset.get())};
    }
    return {};
}

void AssetSource::release(const AssetBase& asset) {
    // A count of 1 is the map's own pointer.
    std::erase_if(kept, [&](const auto& entry) {
        return entry.second.get() == &asset && entry.second.use_count() == 1;
    });
}

void AssetSource::releaseUnused() {
    // An asset may be all that holds another one.
    while (std::erase_if(kept, [](const auto& entry) { return entry.second.use_count() == 1; })) {
    }
}

}  // namespace engine
