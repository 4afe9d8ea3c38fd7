#pragma once

#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/TimeWindow.h"
#include "game/masterdata/records/QuestProgress.h"
#include "game/masterdata/records/Stuff.h"

// A timed mission on which cards are sent away; the permanent ones form the route of the idle game.
class ExpeditionInformation : public SerialDataInfo, public TimeWindow {
  public:
    bool isEternal = false;
    int group = 0;
    PreBattle preBattle;
    int areaID = 0;      // of ExpeditionAreaData
    int mapPreNode = 0;  // the expedition before it on the map
    float mapX = 0, mapY = 0;
    std::string BattleBG;
    std::vector<int> requireCards;  // that the player must all own
    bool onlyRequireCard = false;
    std::vector<int> availableCards;
    int reduceCDTimeCurve = 0;
    // So many limit breaks among the cards sent add a slot; 0: never
    int limitBreakForExtraGiftSize = 0, limitBreakForExtraLootSize = 0;
    int bp = 0;
    int level = 0;
    std::vector<int> limitTag;  // by team slot; -1: any card
    int perMinutes = 0;         // 0: as configured
    int accumulatedMax = 0;     // 0: as configured
    int experience = 0;
    int refineType = 0;
    int id_gift1 = 0, rare_gift1 = 0, limit_gift1 = 0, buildID_gift1 = 0, amount_gift1 = 0;
    int id_gift2 = 0, rare_gift2 = 0, limit_gift2 = 0, buildID_gift2 = 0, amount_gift2 = 0;
    int id_gift3 = 0, rare_gift3 = 0, limit_gift3 = 0, buildID_gift3 = 0, amount_gift3 = 0;
    int id_gift4 = 0, rare_gift4 = 0, limit_gift4 = 0, buildID_gift4 = 0, amount_gift4 = 0;
    int id_gift5 = 0, rare_gift5 = 0, limit_gift5 = 0, buildID_gift5 = 0, amount_gift5 = 0;
    int id_loots1 = 0, rare_loots1 = 0, limit_loots1 = 0, buildID_loots1 = 0, amount_loots1 = 0;
    int id_loots2 = 0, rare_loots2 = 0, limit_loots2 = 0, buildID_loots2 = 0, amount_loots2 = 0;
    int id_loots3 = 0, rare_loots3 = 0, limit_loots3 = 0, buildID_loots3 = 0, amount_loots3 = 0;
    int id_loots4 = 0, rare_loots4 = 0, limit_loots4 = 0, buildID_loots4 = 0, amount_loots4 = 0;
    int id_loots5 = 0, rare_loots5 = 0, limit_loots5 = 0, buildID_loots5 = 0, amount_loots5 = 0;
    std::string url;               // of the help page
    int referenceBaseCardID = -1;  // the character whom it is about; worked out while loading

    // The seconds of a cycle and the most cycles that accumulate; -1 where nothing says so.
    int GetPerSecond() const;
    int GetAccumulatedMax() const;
    int GetReduceTimeByLevel(int level) const;

    int giftSize() const;
    int lootSize() const;
    // With the extra slot that the cards on this expedition have earned.
    std::vector<Stuff> GetGifts() const;
    std::vector<Stuff> GetLoots() const;

    // Without `progress`, by the player's.
    bool CanOpenExpedition(const QuestProgress* progress = nullptr) const;
    void GetOneNoPassedID(const QuestProgress* progress, int& noPassedArea, int& noPassedQuest) const;

  private:
    mutable int _giftSize = -1, _lootSize = -1;

    FIELDS(ExpeditionInformation, SerialDataInfo, dateBegin, dateEnd, weekdays, hourBegin, hourEnd, isEternal,
           group, preBattle, areaID, mapPreNode, mapX, mapY, BattleBG, requireCards, onlyRequireCard,
           availableCards, reduceCDTimeCurve, limitBreakForExtraGiftSize, limitBreakForExtraLootSize, bp,
           level, limitTag, perMinutes, accumulatedMax, experience, refineType, id_gift1, rare_gift1,
           limit_gift1, buildID_gift1, amount_gift1, id_gift2, rare_gift2, limit_gift2, buildID_gift2,
           amount_gift2, id_gift3, rare_gift3, limit_gift3, buildID_gift3, amount_gift3, id_gift4, rare_gift4,
           limit_gift4, buildID_gift4, amount_gift4, id_gift5, rare_gift5, limit_gift5, buildID_gift5,
           amount_gift5, id_loots1, rare_loots1, limit_loots1, buildID_loots1, amount_loots1, id_loots2,
           rare_loots2, limit_loots2, buildID_loots2, amount_loots2, id_loots3, rare_loots3, limit_loots3,
           buildID_loots3, amount_loots3, id_loots4, rare_loots4, limit_loots4, buildID_loots4, amount_loots4,
           id_loots5, rare_loots5, limit_loots5, buildID_loots5, amount_loots5, url, referenceBaseCardID)
};

class ExpeditionData : public MasterTable<ExpeditionData, ExpeditionInformation> {
  public:
    static constexpr auto fileName = "Expedition.json";
    static constexpr auto missingRow = "Missing Expedition Information: {0}";

    static void SetDataInfo(const std::optional<std::string>& json);
    static void SetReferenceBaseCardID(ExpeditionInformation& info);

    static Rows<ExpeditionInformation> GetDataInfosByGroup(int group);
    static Rows<ExpeditionInformation> GetDataInfosByAreaGroup(int areaID, int group);
    // All that are not permanent, and their ids.
    static Rows<ExpeditionInformation> GetAvailableData(std::vector<int>& idList);
};
