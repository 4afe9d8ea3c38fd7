#pragma once

#include "game/masterdata/MasterTable.h"

class ConfigStringInformation {
  public:
    std::string key;
    std::string content;
    FIELDS(ConfigStringInformation, void, key, content)
};

// The designers' texts by key: bundles and assets of screens, addresses, formats of other keys. A key that
// ends in "@" differs from edition to edition.
class ConfigStringData : public MasterTable<ConfigStringData, ConfigStringInformation> {
  public:
    static constexpr auto fileName = "ConfigString.json";

    // "" where there is no such row. "[lang]" and "[cdn]" are replaced at the first read after a load, and
    // stay so even if the player changes the language.
    static std::string GetConfig(const std::string& key);

    // A text like "1,2,3" as a list; one that can't be read is an empty list.
    template <class T>
    static std::vector<T> GetList(const std::string& key) {
        std::vector<T> list;
        const std::string value = GetConfig(key);
        if (value.empty() || !engine::readJson("[" + value + "]", list).hasValue()) return {};
        return list;
    }

    // A text like {"en":12} as the number of the player's language, or -1.
    static int GetConfigIntByLang(const std::string& key);

  private:
    void loaded() override;

    engine::Dictionary<std::string, std::string> contents;
};
