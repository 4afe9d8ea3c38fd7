#pragma once

#include <limits>

#include "game/masterdata/MasterTable.h"

class ConfigIntInformation {
  public:
    std::string key;
    int content = 0;
    FIELDS(ConfigIntInformation, void, key, content)
};

// The designers' whole numbers by key: sizes, limits, id ranges and switches.
class ConfigIntData : public MasterTable<ConfigIntData, ConfigIntInformation> {
  public:
    static constexpr auto fileName = "ConfigInt.json";

    // The default where there is no such row, after a warning where the table isn't loaded yet.
    static int GetConfig(std::string_view key, int defaultValue = -1);
    static int GetValidConfig(std::string_view key, int defaultValue);  // the default also for a -1
    static bool IsValidConfig(int content) { return content != -1; }
    // The most that is allowed of something; without a number above 0 there is no limit.
    static int GetLimit(std::string_view key, int defaultLimit = std::numeric_limits<int>::max());

  private:
    void loaded() override;

    engine::Dictionary<std::string, int> contents;
};
