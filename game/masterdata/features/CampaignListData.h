#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/language/LanguageDictionary.h"

// An entry of the lobby's list of campaigns.
class CampaignListInformation : public TimeWindow {
  public:
    static constexpr int loginBonusType = 1;  // listed only while the player has the bonus of its key

    std::string id_key;
    int type = 0;
    LanguageDictionary caption;
    int order = 0;
    std::string bannerURL, contentBannerURL;
    std::string contentPrefabBundle, contentPrefabAsset;
    std::string goURL;  // empty: no button
    LanguageDictionary goBtnText;

    std::string GetCaption() const;
    std::string GetButtonText() const;

    FIELDS(CampaignListInformation, void, id_key, type, caption, order, bannerURL, contentBannerURL,
           contentPrefabBundle, contentPrefabAsset, dateBegin, dateEnd, weekdays, hourBegin, hourEnd, goURL,
           goBtnText)
};

class CampaignListData : public MasterTable<CampaignListData, CampaignListInformation> {
  public:
    static constexpr auto fileName = "CampaignList.json";

    static const Rows<CampaignListInformation>& GetDataInfos() { return GetTable(); }
    // By the device's clock, the highest order first.
    static Rows<CampaignListInformation> GetAvailableDataInfos();
};
