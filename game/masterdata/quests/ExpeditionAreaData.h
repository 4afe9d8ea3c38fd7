#pragma once

#include "game/masterdata/quests/AreaInformation.h"

// A region that groups expeditions.
class ExpeditionAreaInformation : public AreaInformation {
  public:
    int questAreaID = -1;  // the area of quests that it belongs to
    int refineType = 0;    // base of the collection's refine rows

    FIELDS(ExpeditionAreaInformation, AreaInformation, questAreaID, refineType)
};

class ExpeditionAreaData : public AreaTable<ExpeditionAreaData, ExpeditionAreaInformation> {
  public:
    static constexpr auto fileName = "ExpeditionArea.json";

    static Row<ExpeditionAreaInformation> GetDataInfo(int areaID);
    static Row<ExpeditionAreaInformation> GetDataInfoByQuestArea(int areaID);
};
