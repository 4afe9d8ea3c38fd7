// Turns the sample world into what clients download: pack-world [--settings FILE] [SITE [WORLD]]
//
// SITE, by default build/site, is the folder that a web server offers: tables and server configuration as they
// look for them, bundles below "bundles/" and the device's platform.
#include <exception>
#include <fmt/format.h>

#include "engine/assets/BundlePacker.h"
#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "engine/device/Arguments.h"
#include "game/masterdata/PublishedSite.h"

int main(int count, char** words) {
    try {
        const auto arguments = engine::readArguments(count, words);
        const auto folder = [&](size_t position, const char* otherwise) {
            return position < arguments.size() ? std::filesystem::path(arguments[position])
                                               : engine::programFolder() / otherwise;
        };
        const auto site = folder(0, "build/site");
        const auto world = folder(1, "world");
        engine::packBundles(world / "bundles", site / "bundles" / engine::device().bundleFolder);
        fmt::print("{}\n", PublishSite(world / "tables", site));
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
