#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace engine {

// Files that a program has made, by "bundle/file": they are packed like those in the folders, and in
// place of one with the same name there.
using MadeFiles = std::map<std::string, std::string>;

// Packs each folder below `sources` that holds files into a bundle named by its path, and writes beside them
// what clients look for first: the bundle with the manifest, named like the target folder itself, and
// "filelist". Bundles depend on those whose assets their texts name. Equal sources give equal bytes; what was
// packed before and has no source any more is removed. Throws std::runtime_error if something can't be
// packed.
void packBundles(const std::filesystem::path& sources, const std::filesystem::path& target,
                 const MadeFiles& made = {});

}  // namespace engine
