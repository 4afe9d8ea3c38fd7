/*
 * Turns JSON into a list of bundle files, picks the entries with unknown checksums and writes byte
 * counts for people to read.
 */
#include "game/assets/BundleFileList.h"

#include <array>
#include <unordered_set>

#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace AssetBundles {

std::optional<FileList> ReadFileList(std::string_view json) {
    FileList list;
    if (!engine::readJson(json, list).hasValue()) return std::nullopt;
    return list;
}

FileList NewFiles(const FileList& now, const FileList& before) {
    std::unordered_set<int64_t> known;
    for (const AssetBundleFileInfo& file : before) known.insert(file.crc);
    FileList files = now;
    std::erase_if(files, [&](const AssetBundleFileInfo& file) { return known.contains(file.crc); });
    return files;
}

std::string ReadableSize(int64_t bytes) {
    constexpr std::array UNITS{"B", "KB", "MB", "GB", "TB"};
    auto value = static_cast<double>(bytes);
    size_t unit = 0;
    // 1536 is divided once and gives "1.5 KB". The second condition stops at the last unit, so
    // larger amounts stay in TB.
    for (; value >= 1024 && unit + 1 < UNITS.size(); ++unit) value /= 1024;
    return engine::compose("{0:0.##} {1}", value, UNITS[unit]);
}

}  // namespace AssetBundles
