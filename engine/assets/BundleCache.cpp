/*
 * Turns a bundle's name and hash into one path in the cache folder through place, which has,
 * remove and removeOthers go by; failed removals are passed over in silence, except that clear
 * returns false.
 */
#include "engine/assets/BundleCache.h"

#include "engine/base/Cipher.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"

namespace fs = std::filesystem;

namespace engine {

// A file is named like its bundle and a digest of the hash, which may hold any character.

std::optional<fs::path> BundleCache::place(std::string_view name, std::string_view hash) const {
    if (!isSafeName(name)) return {};
    return folder / (std::string(name) + "@" + md5Hex(hash));
}

bool BundleCache::has(std::string_view name, std::string_view hash) const {
    auto file = place(name, hash);
    return file && fs::exists(*file);
}

void BundleCache::removeOthers(std::string_view name, std::string_view hash) const {
    auto kept = place(name, hash);
    if (!kept) return;
    const std::string bundle = kept->filename().string();
    // For the bundle "ui" this is "ui@", so a file of "ui2" is left alone. The search runs from
    // the end because the digest, which is hex, holds no "@".
    const std::string_view start = std::string_view(bundle).substr(0, bundle.rfind('@') + 1);
    std::error_code ignored;
    for (const auto& entry : fs::directory_iterator(kept->parent_path(), ignored))
        if (entry.path() != *kept && entry.path().filename().string().starts_with(start))
            fs::remove(entry.path(), ignored);
}

void BundleCache::remove(std::string_view name, std::string_view hash) const {
    std::error_code ignored;
    if (auto file = place(name, hash)) fs::remove(*file, ignored);
}

void BundleCache::removeFile(const fs::path& file) const {
    std::error_code ignored;
    // The joined "" makes the folder end in a separator, so a sibling such as "bundles2" doesn't
    // match.
    if (file.string().starts_with((folder / "").string())) fs::remove(file, ignored);
}

bool BundleCache::clear() const {
    std::error_code error;
    fs::remove_all(folder, error);
    return !error;
}

BundleCache bundleCache() {
    return BundleCache(device().dataFolder / "bundles");
}

}  // namespace engine
