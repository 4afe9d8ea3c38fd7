#include "engine/assets/Bundle.h"

#include <unordered_map>

#include "engine/base/Archive.h"
#include "engine/base/Files.h"
#include "engine/scene/Runtime.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

class FolderFiles : public Bundle::Files {
  public:
    explicit FolderFiles(fs::path folder) : folder(std::move(folder)) {}
    std::optional<std::string> read(const std::string& file) const override {
        return isSafeName(file) ? readBytes(folder / file) : std::nullopt;
    }

  private:
    fs::path folder;
};

class ZipFiles : public Bundle::Files {
  public:
    explicit ZipFiles(ZipArchive opened) : archive(std::move(opened)) {
        for (size_t i = 0; i < archive.entries().size(); ++i) places.emplace(archive.entries()[i].name, i);
    }
    std::optional<std::string> read(const std::string& file) const override {
        auto place = places.find(file);
        return place == places.end() ? std::nullopt : archive.read(place->second);
    }

  private:
    ZipArchive archive;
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
    std::unique_ptr<Files> files;
    if (fs::is_directory(path))
        files = std::make_unique<FolderFiles>(path);
    else if (auto archive = ZipArchive::open(path))
        files = std::make_unique<ZipFiles>(std::move(*archive));
    else
        return nullptr;
    std::shared_ptr<Bundle> bundle(new Bundle(std::move(name), std::move(files)));
    openBundles().byName[bundle->name] = bundle;
    return bundle;
}

std::shared_ptr<Bundle> Bundle::find(std::string_view name) {
    auto found = openBundles().byName.find(std::string(name));
    std::shared_ptr<Bundle> bundle = found == openBundles().byName.end() ? nullptr : found->second.lock();
    return bundle && bundle->files ? bundle : nullptr;
}

void Bundle::unload() {
    files = nullptr;
    forgetAll();
}

std::optional<std::string> Bundle::read(std::string_view asset, std::string_view ending) {
    if (!files) return std::nullopt;
    return files->read(std::string(asset) + "." + std::string(ending));
}

}  // namespace engine
