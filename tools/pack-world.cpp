// Turns the sample world into what clients download: pack-world [--settings FILE] [SITE [WORLD]]
//
// SITE, by default "site" beside this program, is the folder that a web server offers: tables and server
// configuration as they look for them, bundles below "bundles/" and the device's platform.
#include <fmt/format.h>

#include "engine/assets/BundlePacker.h"
#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "engine/device/Arguments.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "tools/characters/Cast.h"
#include "tools/characters/PackedAtlas.h"

namespace {

int packWorld(const std::vector<std::string>& arguments) {
    engine::expectArguments(arguments, 0, 2, "pack-world [--settings FILE] [SITE [WORLD]]");
    engine::logOnlyTrouble();
    const std::filesystem::path site = arguments.size() > 0 ? arguments[0] : DefaultSite().string();
    const std::filesystem::path world = arguments.size() > 1 ? arguments[1] : SampleWorldFolder().string();
    engine::MadeFiles made = characters::makeBundleFiles(world / "characters");
    characters::addAtlases(made, world / "bundles");
    engine::packBundles(world / "bundles", site / "bundles" / engine::device().bundleFolder, made);
    fmt::print("{}\n", PublishSite(world / "tables", site));
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, packWorld);
}
