// Makes the pictures and skeletons of the sample world's characters from their parts. Equal sources give
// equal bytes; what is wrong with them is thrown as std::runtime_error.
#pragma once

#include <filesystem>

#include "engine/assets/BundlePacker.h"

namespace characters {

engine::MadeFiles makeBundleFiles(const std::filesystem::path& folder);

// The avatars' standing figures, for the scenes that come before any bundle; by their paths in world/builtin.
engine::MadeFiles makeBuiltinFiles(const std::filesystem::path& folder);

}  // namespace characters
