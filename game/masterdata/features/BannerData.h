#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/features/BannerInfo.h"
#include "game/masterdata/records/QuestProgress.h"

enum class BannerType { LOBBY_BANNER = 0, LOADING_AD = 1, LOBBY_POPUP = 2 };
ENUM_NAMES(BannerType, LOBBY_BANNER, LOADING_AD, LOBBY_POPUP)

enum class BannerVersion { DEFAULT = 0, R18_ONLY = 1, NORMAL_ONLY = 2 };
ENUM_NAMES(BannerVersion, DEFAULT, R18_ONLY, NORMAL_ONLY)

// A banner of the lobby or of the loading screen, and who sees it when.
class BannerInformation : public BannerInfo, public TimeWindow {
  public:
    int id = 0;
    BannerType type = BannerType::LOBBY_BANNER;
    int order = 0;
    BannerVersion versionControl = BannerVersion::DEFAULT;
    std::string goURL;
    PreBattle preBattle;
    int accountLevel_down = 0;                       // the highest level that sees it
    int accountLevel_up = 0;                         // the lowest; counts only without a highest
    std::optional<std::vector<int>> allowedLangIds;  // none: all languages

    bool IsValidAccountLv() const;

    FIELDS(BannerInformation, BannerInfo, id, type, order, versionControl, goURL, preBattle,
           accountLevel_down, accountLevel_up, dateBegin, dateEnd, weekdays, hourBegin, hourEnd,
           allowedLangIds)
};

class BannerData : public MasterTable<BannerData, BannerInformation> {
  public:
    using Type = BannerType;
    using VERSION = BannerVersion;

    static constexpr auto fileName = "Banner.json";

    // Keeps the banners of this edition.
    static void SetDataInfo(const std::optional<std::string>& json);

    static Rows<BannerInformation> GetActiveList(Type type);
    static Row<BannerInformation> GetInfo(Type type, int id);
};
