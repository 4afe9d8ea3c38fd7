/*
 * Links each asset kind into a list as it is constructed and searches that list by type or file
 * ending, newest first, giving nullptr when none matches.
 */
#include "engine/assets/Asset.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

// Set at compile time, so kinds constructed as globals in other source files can link themselves
// in whatever their order.
constinit const AnyAssetKind* latestKind = nullptr;

template <class Matches>
const AnyAssetKind* findKind(const AnyAssetKind* kind, const AnyAssetKind* AnyAssetKind::* next,
                             const Matches& matches) {
    while (kind && !matches(*kind)) kind = kind->*next;
    return kind;
}

}  // namespace

AnyAssetKind::AnyAssetKind(TypeKey key, std::initializer_list<std::string_view> endings)
    : key(key),
      endings(endings),
      next(std::exchange(latestKind, this)) {}

const AnyAssetKind* AnyAssetKind::find(TypeKey key) {
    return findKind(latestKind, &AnyAssetKind::next, [&](const auto& kind) { return kind.key == key; });
}

const AnyAssetKind* AnyAssetKind::find(std::string_view ending) {
    return findKind(latestKind, &AnyAssetKind::next,
                    [&](const auto& kind) { return std::ranges::count(kind.endings, ending) > 0; });
}

}  // namespace engine
