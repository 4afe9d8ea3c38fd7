#pragma once

#include "engine/assets/BundlePacker.h"
#include "tools/characters/Wardrobe.h"

namespace characters {

// Adds the template `path`, 96 by 96, that shows what lies within `view` of an avatar with any hair and face,
// and the pictures of its layers. They take the depths 0 to 2.
void addLayeredIcon(engine::MadeFiles& files, const std::string& path, const Character& avatar,
                    const Wardrobe& wardrobe, const Box& view, const std::string& backdrop);

}  // namespace characters
