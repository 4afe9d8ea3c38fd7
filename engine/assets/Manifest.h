#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Fields.h"

namespace engine {

// The bundles that a server offers. A bundle named "ui.hd" is the variant "hd" of "ui".
class Manifest : public AssetBase {
  public:
    struct Entry {
        std::string hash;                       // changes with the content
        std::vector<std::string> dependencies;  // direct and indirect
        FIELDS(Entry, void, hash, dependencies)
    };

    std::vector<std::string> bundleNames() const;
    std::vector<std::string> bundlesWithVariant() const;
    std::string hashOf(std::string_view bundle) const;  // "" for an unknown one
    std::vector<std::string> dependenciesOf(std::string_view bundle) const;

    Dictionary<std::string, Entry> bundles;
    FIELDS(Manifest, void, bundles)
};

}  // namespace engine
