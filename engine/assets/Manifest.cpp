/*
 * Registers the loader that turns JSON with the ending "manifest" into a Manifest, and answers
 * questions from its table of bundles. A text that cannot be read is logged and gives no asset. An
 * unknown bundle gives an empty list of dependencies, just as one without dependencies does.
 */
#include "engine/assets/Manifest.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace engine {

static const AssetKind<Manifest> manifests({"manifest"}, [](const AssetFile& file) {
    auto manifest = std::make_shared<Manifest>();
    if (readJson(file.bytes, *manifest).hasValue()) return manifest;
    logError(file.address + " is no manifest");
    return std::shared_ptr<Manifest>();
});

std::vector<std::string> Manifest::bundleNames() const {
    std::vector<std::string> names;
    for (const auto& [name, entry] : bundles) names.push_back(name);
    return names;
}

std::vector<std::string> Manifest::bundlesWithVariant() const {
    std::vector<std::string> names = bundleNames();
    // A name without a dot has no variant: of "ui" and "ui.hd" the second stays.
    std::erase_if(names, [](const std::string& name) { return name.find('.') == std::string::npos; });
    return names;
}

std::string Manifest::hashOf(std::string_view bundle) const {
    auto entry = bundles.find(bundle);
    return entry == bundles.end() ? "" : entry->second.hash;
}

std::vector<std::string> Manifest::dependenciesOf(std::string_view bundle) const {
    auto entry = bundles.find(bundle);
    return entry == bundles.end() ? std::vector<std::string>() : entry->second.dependencies;
}

}  // namespace engine
