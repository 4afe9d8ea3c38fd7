#pragma once

#include <filesystem>

namespace engine {

// From now on scenes are the files of a folder: "Title.scene" is the scene "Title". Their numbers follow the
// order of the names. The scenes of `overlay` are added, and take the place of those of the same name.
void useScenes(const std::filesystem::path& folder, const std::filesystem::path& overlay = {});

}  // namespace engine
