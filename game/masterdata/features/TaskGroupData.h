#pragma once

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/TimeWindow.h"

// Tasks that are shown together under a banner, perhaps with a paid track of rewards.
class TaskGroupInformation : public SerialDataInfo, public ViewTimeWindow {
  public:
    int category = 0;  // the tab that lists it
    std::string bannerURL;
    bool invisible = false;
    int cashierID = -1;  // the product that opens the paid track; 0 and below: none

    FIELDS(TaskGroupInformation, SerialDataInfo, category, bannerURL, invisible, cashierID, dateBegin,
           dateEnd, weekdays, hourBegin, hourEnd, viewDateEnd)
};

class TaskGroupData : public MasterTable<TaskGroupData, TaskGroupInformation> {
  public:
    static constexpr auto fileName = "TaskGroup.json";
    static constexpr auto missingRow = "Missing TaskGroupData Information: {0}";

    static Rows<TaskGroupInformation> GetDataInfos(const std::vector<int>& ids) { return rowsWithID(ids); }
    // Those on show now, weekdays and hours included.
    static Rows<TaskGroupInformation> GetDataInfos_active();
};
