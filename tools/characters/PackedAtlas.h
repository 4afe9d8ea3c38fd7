#pragma once

#include <filesystem>

#include "engine/assets/BundlePacker.h"
#include "engine/draw/AtlasText.h"

namespace characters {

// Draws the sprites of an atlas into one picture, which clients read far sooner than each sprite's SVG.
void addAtlas(engine::MadeFiles& files, const std::filesystem::path& path, engine::AtlasText atlas,
              const engine::SpriteReader& read);

// The same for every atlas below the folder, by its path from there.
void addAtlases(engine::MadeFiles& files, const std::filesystem::path& folder);

}  // namespace characters
