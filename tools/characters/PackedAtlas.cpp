/*
 * Packs the sprites of an atlas into one PNG and writes the atlas beside it as JSON. addAtlas gets
 * the sprites from a reader, so they may come from memory or from disk; addAtlases supplies one
 * that reads the folder named like the atlas.
 */
#include "tools/characters/PackedAtlas.h"

#include <stdexcept>

#include "engine/base/Files.h"
#include "engine/base/Json.h"

namespace fs = std::filesystem;

namespace characters {

void addAtlas(engine::MadeFiles& files, const fs::path& path, engine::AtlasText atlas,
              const engine::SpriteReader& read) {
    // The path "icons/cards" gives the texture "cards" and the files "icons/cards.png" and
    // "icons/cards.atlas".
    atlas.texture = path.filename();
    files[path.string() + ".png"] = engine::writePng(engine::packSprites(atlas, read));
    files[path.string() + ".atlas"] = engine::writeJson(atlas);
}

void addAtlases(engine::MadeFiles& files, const fs::path& folder) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".atlas") continue;
        engine::AtlasText atlas;
        const auto result = engine::readJson(engine::readBytes(entry.path()).value(), atlas);
        if (!result.hasValue()) throw std::runtime_error(entry.path().string() + ": " + result.message);
        // The sprites of "a/b.atlas" lie in the folder "a/b". The results are filed under "a/b" as
        // well, relative to the folder searched.
        const fs::path sprites = fs::path(entry.path()).replace_extension();
        addAtlas(files, sprites.lexically_relative(folder), atlas,
                 [&](const std::string& sprite, const std::string& ending) {
                     return engine::readBytes(sprites / (sprite + "." + ending));
                 });
    }
}

}  // namespace characters
