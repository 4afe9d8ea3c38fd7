#pragma once

#include "game/foundation/TimePeriod.h"
#include "game/masterdata/MasterTable.h"

class InvisibleButtonInformation {
  public:
    std::string key;
    bool invisible = false;
    std::string dateBegin;
    std::string dateEnd;
    std::vector<int> weekdays;
    int hourBegin = 0;
    int hourEnd = 0;

    TimePeriod time() const { return TimePeriod(dateBegin, dateEnd, weekdays, hourBegin, hourEnd, 0); }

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
