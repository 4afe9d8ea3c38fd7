#pragma once

#include <string>

#include "engine/base/Fields.h"

// The picture of a banner: an object or a texture of a bundle, or a picture at an address.
class BannerInfo {
  public:
    std::string bannerBundle, bannerAsset;
    bool bannerIsTexture = false;
    std::string bannerURL;

    BannerInfo() = default;
    BannerInfo(std::string bundle, std::string asset, bool isTexture, std::string url)
        : bannerBundle(std::move(bundle)),
          bannerAsset(std::move(asset)),
          bannerIsTexture(isTexture),
          bannerURL(std::move(url)) {}

    FIELDS(BannerInfo, void, bannerBundle, bannerAsset, bannerIsTexture, bannerURL)
};
