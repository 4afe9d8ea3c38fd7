#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/quests/AreaInformation.h"
#include "game/masterdata/records/PlayLogLimit.h"

enum class AreaCategory {
    NONE = 0,
    MAIN = 101,
    OTHER = 102,
    EVENT = 103,
    PVE_WB = 970,
    PVP_ARENA = 980,
    PVP_CASTLE = 990
};
ENUM_NAMES(AreaCategory, NONE, MAIN, OTHER, EVENT, PVE_WB, PVP_ARENA, PVP_CASTLE)

// Quests that are shown together: a chapter of the story, an event, an arena.
class BattleAreaInformation : public AreaInformation {
  public:
    using Category = AreaCategory;

    Category category = Category::NONE;
    std::vector<int> cashierIDs;  // offered on its list of quests
    std::string introPrefabBundle, introPrefabAsset;
    bool isVideo_intro = false;
    std::string mapPrefabBundle, mapPrefabAsset;
    bool isVideo_map = false;
    bool keepInfo = false;
    std::string mapName;  // its quests stand in "Map/" + mapName + ".json"
    int memoryCategory = 0;
    std::optional<PlayLogLimit> playLogLimit;  // shared by all its quests
    bool canRecoverPlayLogLimit = false;

    // Plays of a day, with the player's benefits. A count of -1 is the player's present one.
    bool HasDailyLimit() const { return playLogLimit && playLogLimit->HasDailyLimit(true); }
    int GetPlayLogLimit() const;
    int RestDailyTimes(int logCount = -1) const;  // -1: without limit
    bool CanUse(int logCount = -1) const { return !HasDailyLimit() || RestDailyTimes(logCount) > 0; }

    // Between a category and the name of its tab.
    static std::string GetCategory(Category category);
    static Category GetCategory(const std::string& tabName);

  private:
    bool isWaived(int areaID, int questID) const override;
    QuestNames prerequisiteNames() const override;

    FIELDS(BattleAreaInformation, AreaInformation, category, cashierIDs, introPrefabBundle, introPrefabAsset,
           isVideo_intro, mapPrefabBundle, mapPrefabAsset, isVideo_map, keepInfo, mapName, memoryCategory,
           playLogLimit, canRecoverPlayLogLimit)
};

class BattleAreaData : public AreaTable<BattleAreaData, BattleAreaInformation> {
  public:
    static constexpr auto fileName = "Map/BattleArea.json";

    using AreaTable::GetDataInfo;
    static Rows<BattleAreaInformation> GetDataInfo(AreaCategory category);
    static int GetLatestAreaByCategory(AreaCategory category);  // the first of the file; -1: none
};
