#pragma once

#include "game/masterdata/MasterTable.h"

class ConfigDoubleInformation {
  public:
    std::string key;
    double content = 0;
    FIELDS(ConfigDoubleInformation, void, key, content)
};

// The designers' factors and rates by key.
class ConfigDoubleData : public MasterTable<ConfigDoubleData, ConfigDoubleInformation> {
  public:
    static constexpr auto fileName = "ConfigDouble.json";

    // The default, after a warning, where there is no such row or the table isn't loaded yet.
    static double GetConfig(std::string_view key, double defaultValue = -1);

  private:
    void loaded() override;

    engine::Dictionary<std::string, double> contents;
};
