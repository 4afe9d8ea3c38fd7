#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/AssetSource.h"

namespace engine {

// Assets that are delivered together: a zip, or for development a folder with the same files. A file's name
// without ending is the asset's name. Templates find the assets of open bundles by the bundle's name.
class Bundle : public AssetSource {
  public:
    // None if the path holds no bundle.
    static std::shared_ptr<Bundle> open(std::string name, const std::filesystem::path& path);
    static std::shared_ptr<Bundle> ofBytes(std::string name, std::string_view zip);
    static std::shared_ptr<Bundle> find(std::string_view name);  // an open one

    ~Bundle() override;

    // From now on it gives no assets. Those taken from it live on.
    void unload();

    const std::string name;

    // Where the files of a bundle come from.
    class Files {
      public:
        virtual ~Files() = default;
        virtual std::optional<std::string> read(const std::string& file) const = 0;
    };

  protected:
    std::string addressOf(std::string_view asset) const override { return name + "/" + std::string(asset); }
    std::optional<std::string> read(std::string_view asset, std::string_view ending) override;

  private:
    Bundle(std::string name, std::unique_ptr<Files> files);
    static std::shared_ptr<Bundle> of(std::string name, std::unique_ptr<Files> files);

    std::unique_ptr<Files> files;
};

}  // namespace engine
