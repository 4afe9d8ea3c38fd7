// The list of all bundles with size and checksum, from which the player is told how large an update is.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

namespace AssetBundles {

struct AssetBundleFileInfo {
    std::string filename;
    int64_t size = 0;
    int64_t crc = 0;
    FIELDS(AssetBundleFileInfo, void, filename, size, crc)
};
using FileList = std::vector<AssetBundleFileInfo>;

std::optional<FileList> ReadFileList(std::string_view json);  // none for a text that is no such list

// The entries whose checksum no old entry has, whatever its name.
FileList NewFiles(const FileList& now, const FileList& before);

std::string ReadableSize(int64_t bytes);  // "1.5 KB"

}  // namespace AssetBundles
