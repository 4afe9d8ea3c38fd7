#pragma once

#include <filesystem>
#include <string>
#include <unordered_map>

#include "engine/scene/Component.h"
#include "engine/widgets/Picture.h"

// Puts pictures from the web into widgets: banners, artwork, whatever the server names by its address. They
// are kept on the disk and, if wanted, in memory. Of several requests for one widget the latest wins.
class DownloadImgManager : public engine::Component {
  public:
    using Pictures = std::unordered_map<std::string, engine::AssetPtr<engine::Texture>>;  // by address

    static DownloadImgManager* GetInstance();

    // "[lang]", "[cdn]" and "[normal]" in the address are filled in. The widget's object is activated, and
    // named after the picture once that is there.
    void DownloadImg(const std::string& url, engine::Picture* container,
                     engine::Widget* loadingSprite = nullptr, bool needCache = true);
    void CancelDownload(engine::Picture* container) { DownloadImgTable.erase(container); }
    bool IsDownloading(engine::Picture* container) const { return DownloadImgTable.contains(container); }

    Pictures& GetBannerList() { return banner; }
    static std::filesystem::path GetBannerPath();
    static std::filesystem::path FileOf(const std::string& finalUrl);  // in the cache on the disk

  private:
    struct Request {
        std::string url;  // with its placeholders
        std::string finalUrl;
        engine::Ref<engine::Picture> container;
        engine::Ref<engine::Widget> loadingSprite;
        bool needCache;
    };

    engine::Routine<> Download(Request request);
    bool IsWanted(const Request& request) const;
    void Finish(const Request& request, const engine::AssetPtr<engine::Texture>& texture);

    Pictures banner;
    std::unordered_map<engine::Ref<engine::Picture>, std::string> DownloadImgTable;  // the latest addresses
};
