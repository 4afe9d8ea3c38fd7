/*
 * Describes help pages and finds them by flag, alone or together with an index. A page carries its
 * texts in several languages and the names from which its banner is built.
 */
#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/features/BannerInfo.h"
#include "game/masterdata/language/LanguageDictionary.h"

// A page of help.
class HelperInformation {
  public:
    std::string flag;  // the pages of a flag are shown together
    int index = 0;
    LanguageDictionary caption, content;
    std::string bannerBundle, bannerAsset;

    std::string GetCaption() const;
    std::string GetContent() const;
    // Built anew from the two names at each call, so a changed name shows at once.
    BannerInfo GetBanner() const { return BannerInfo(bannerBundle, bannerAsset, true, ""); }

    FIELDS(HelperInformation, void, flag, index, caption, content, bannerBundle, bannerAsset)
};

class HelperData : public MasterTable<HelperData, HelperInformation> {
  public:
    static constexpr auto fileName = "Helper.json";

    static Rows<HelperInformation> GetDataInfos(const std::string& flag);
    static Row<HelperInformation> GetDataInfo(const std::string& flag, int index);
};
