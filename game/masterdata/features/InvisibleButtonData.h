#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/TimeWindow.h"

class InvisibleButtonInformation : public TimeWindow {
  public:
    std::string key;
    bool invisible = false;

    FIELDS(InvisibleButtonInformation, void, key, invisible, dateBegin, dateEnd, weekdays, hourBegin, hourEnd)
};

// Which buttons of the lobby are hidden, and when.
class InvisibleButtonData : public MasterTable<InvisibleButtonData, InvisibleButtonInformation> {
  public:
    static constexpr auto fileName = "InvisibleButton.json";

    // A key that ends in "@" differs from edition to edition, one with "$" from platform to platform. A
    // button without a row is hidden.
    static Row<InvisibleButtonInformation> GetDataInfo(const std::string& key);
};
