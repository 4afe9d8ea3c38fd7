#pragma once

#include "engine/base/Date.h"
#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

// An announcement.
class OshiraseInformation {
  public:
    LanguageDictionary caption;
    int id = 0;
    int order = 0;
    LanguageDictionary info;
    std::string bannerURL, imageURL;
    int image_height = 0, image_width = 0;
    std::string date;
    std::optional<std::vector<int>> allowedLangIds;  // none: all languages

    std::string GetCaption() const;
    std::string GetInfo() const;
    engine::DateTime GetDate() const;  // the largest date without a readable one

    FIELDS(OshiraseInformation, void, caption, id, order, info, bannerURL, imageURL, image_height,
           image_width, date, allowedLangIds)
};

// Filled by the announcement screen from the server's reply.
class OshiraseData : public MasterTable<OshiraseData, OshiraseInformation> {
  public:
    static constexpr auto fileName = "Announcements";  // for the log only

    static const Rows<OshiraseInformation>& GetDataInfos() { return GetTable(); }
};
