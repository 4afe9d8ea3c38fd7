#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Downloaded bundles on the device, one version of each. The key is name and hash.
class BundleCache {
  public:
    explicit BundleCache(std::filesystem::path folder) : folder(std::move(folder)) {}

    // Where this version stands or is to be written; none for a name that would lead out of the folder.
    std::optional<std::filesystem::path> place(std::string_view name, std::string_view hash) const;
    bool has(std::string_view name, std::string_view hash) const;

    void removeOthers(std::string_view name, std::string_view hash) const;  // other versions of the bundle
    void remove(std::string_view name, std::string_view hash) const;
    void removeFile(const std::filesystem::path& file) const;  // nothing, if it is none of the cache's
    bool clear() const;

  private:
    std::filesystem::path folder;
};

// That of this device.
BundleCache bundleCache();

}  // namespace engine
