#pragma once

#include <string>

#include "game/masterdata/features/BannerInfo.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/net/apidata/TimedOffer.h"

// A tab of the shop.
class ShopInfo : public TimedOffer {
  public:
    int shopID = 0;
    LanguageDictionary name;
    int order = 0;
    int category = 0;
    int currency = 0, currency2 = 0;  // the items whose amounts are shown with it; 0: none
    EndTimeType showTimeHintType = EndTimeType::None;
    std::string bannerBundle, bannerAsset;
    bool bannerIsTexture = false;
    std::string bannerURL;

    int GetPlayLogLimit() const override;  // with the free uses that benefits add
    std::string type() const { return "tab_" + std::to_string(category); }
    BannerInfo banner() const { return {bannerBundle, bannerAsset, bannerIsTexture, bannerURL}; }
    std::string GetName() const { return LanguageLoader::GetCaption(name); }
    std::string GetTimeHint() const;  // until when it is open; "" if for good

    FIELDS(ShopInfo, TimedOffer, shopID, name, order, category, currency, currency2, showTimeHintType,
           bannerBundle, bannerAsset, bannerIsTexture, bannerURL)
};
