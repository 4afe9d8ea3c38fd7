/*
 * Opens bundles from a folder, a zip file or zip bytes in memory, and reads them through one Files
 * interface. Each way of opening ends in of, which enters the bundle by name in a table that
 * belongs to the current Runtime. The table holds weak pointers and keeps no bundle alive, so find
 * checks that the bundle still exists and has not been unloaded.
 */
#include "engine/assets/Bundle.h"

#include <unordered_map>

#include "engine/assets/BundleCache.h"
#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

class FolderFiles : public Bundle::Files {
  public:
    explicit FolderFiles(fs::path folder) : folder(std::move(folder)) {}
    std::optional<std::string> read(const std::string& file) const override {
        // A name that isSafeName refuses counts as a missing file and is never joined to the
        // folder.
        return isSafeName(file) ? readBytes(folder / file) : std::nullopt;
    }

  private:
    fs::path folder;
};

class ZipFiles : public Bundle::Files {
  public:
    explicit ZipFiles(ZipArchive opened, fs::path path = {})
        : archive(std::move(opened)),
          path(std::move(path)) {
        // The archive is read by index, so the names are mapped once here. Of two entries with one
        // name the first counts, as emplace doesn't replace.
        for (size_t i = 0; i < archive.entries().size(); ++i) places.emplace(archive.entries()[i].name, i);
    }
    std::optional<std::string> read(const std::string& file) const override {
        auto place = places.find(file);
        if (place == places.end()) return std::nullopt;
        auto content = archive.read(place->second);
        if (!content) giveUp(file);
        return content;
    }

  private:
    // The next start fetches the bundle again.
    void giveUp(const std::string& file) const {
        logError(file + " is damaged in the bundle " + path.string());
        // The empty path of a zip in memory, or one outside the cache folder, removes nothing.
        bundleCache().removeFile(path);
    }

    ZipArchive archive;
    fs::path path;  // none: it lives in memory
    std::unordered_map<std::string, size_t> places;
};

struct OpenBundles {
    std::unordered_map<std::string, std::weak_ptr<Bundle>> byName;
};

OpenBundles& openBundles() {
    return Runtime::current().part<OpenBundles>();
}

}  // namespace

Bundle::Bundle(std::string name, std::unique_ptr<Files> files)
    : name(std::move(name)),
      files(std::move(files)) {}

Bundle::~Bundle() = default;

std::shared_ptr<Bundle> Bundle::open(std::string name, const fs::path& path) {
    if (fs::is_directory(path)) return of(std::move(name), std::make_unique<FolderFiles>(path));
    auto archive = ZipArchive::open(path);
    return archive ? of(std::move(name), std::make_unique<ZipFiles>(std::move(*archive), path)) : nullptr;
}

std::shared_ptr<Bundle> Bundle::ofBytes(std::string name, std::string_view zip) {
    auto archive = ZipArchive::ofBytes(zip);
    return archive ? of(std::move(name), std::make_unique<ZipFiles>(std::move(*archive))) : nullptr;
}

std::shared_ptr<Bundle> Bundle::of(std::string name, std::unique_ptr<Files> files) {
    std::shared_ptr<Bundle> bundle(new Bundle(std::move(name), std::move(files)));
    // A second bundle of the same name takes over the entry; the first lives on, but find no
    // longer gives it.
    openBundles().byName[bundle->name] = bundle;
    return bundle;
}

std::shared_ptr<Bundle> Bundle::find(std::string_view name) {
    auto found = openBundles().byName.find(std::string(name));
    std::shared_ptr<Bundle> bundle = found == openBundles().byName.end() ? nullptr : found->second.lock();
    return bundle && bundle->files ? bundle : nullptr;
}

void Bundle::unload() {
    // Having no files is what marks a bundle as unloaded: read and find both test it.
    files = nullptr;
    forgetAll();
}

std::optional<std::string> Bundle::read(std::string_view asset, std::string_view ending) {
    if (!files) return std::nullopt;
    return files->read(std::string(asset) + "." + std::string(ending));
}

}  // namespace engine
