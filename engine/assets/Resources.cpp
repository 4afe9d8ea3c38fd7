/*
 * Finds assets by their address in a text. Built-in ones are read from the device's asset folder
 * through a source that is part of the current runtime, others come from a bundle that
 * Bundle::find knows.
 */
#include "engine/assets/Resources.h"

#include "engine/assets/Bundle.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {

constexpr std::string_view BUILTIN = "builtin:";

class BuiltinResources : public AssetSource {
  protected:
    std::string addressOf(std::string_view name) const override {
        return std::string(BUILTIN) + std::string(name);
    }
    std::optional<std::string> read(std::string_view name, std::string_view ending) override {
        // The name becomes part of a file path, so one that isSafeName refuses counts as missing.
        if (!isSafeName(name)) return std::nullopt;
        return readBytes(device().assetFolder / (std::string(name) + "." + std::string(ending)));
    }
};

}  // namespace

AssetSource& builtinResources() {
    return Runtime::current().part<BuiltinResources>();
}

AnyAsset findAsset(std::string_view text, TypeKey kind) {
    AnyAsset found;
    size_t slash = text.rfind('/');
    // Tested before the slash, as a built-in path may have slashes too: "builtin:ui/panel" is not
    // in a bundle "builtin:ui".
    if (text.starts_with(BUILTIN))
        found = builtinResources().get(text.substr(BUILTIN.size()), kind);
    else if (slash == std::string_view::npos)
        found = {};
    else if (auto bundle = Bundle::find(text.substr(0, slash)))
        found = bundle->get(text.substr(slash + 1), kind);
    if (!found) logWarning("There is no asset " + std::string(text));
    return found;
}

}  // namespace engine
