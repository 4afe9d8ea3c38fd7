#pragma once

#include "engine/assets/BundlePacker.h"
#include "tools/characters/Wardrobe.h"

namespace characters {

// The two sizes of a character's skeleton.
enum class Stature { Fighter, Standing };

// Adds the skeleton "`path`_SkeletonData" with its atlas and the sheet of its pictures. The sheet stays SVG:
// packing draws nothing, and a client only the figures that it shows.
void addFigure(engine::MadeFiles& files, const std::string& path, const Character& character, Stature stature,
               const Wardrobe& wardrobe);

}  // namespace characters
