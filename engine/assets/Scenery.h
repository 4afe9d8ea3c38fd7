#pragma once

#include <filesystem>

namespace engine {

// From now on scenes are the files of a folder: "Title.scene" is the scene "Title". Their numbers follow the
// order of the names.
void useScenes(const std::filesystem::path& folder);

}  // namespace engine
