#pragma once

#include "game/masterdata/MasterTable.h"

class LangMaintainInformation {
  public:
    int id = 0;               // what the setting "system_language" holds
    std::string lang;         // the language's own name for itself
    std::string tag;          // its key in language dictionaries and its ending in asset names
    bool invisible = false;   // players can't choose it
    std::vector<int> system;  // the engine::DeviceLanguage numbers that lead to it

    bool IsMatch(int language) const;

    FIELDS(LangMaintainInformation, void, id, lang, tag, invisible, system)
};

// The languages of the game. They are built in, since texts are shown before any table is loaded.
class LangMaintainData : public MasterTable<LangMaintainData, LangMaintainInformation> {
  public:
    static constexpr auto fileName = "StaticData/LangMaintain";

    static const Rows<LangMaintainInformation>& GetTable();

    // The first language, after a warning, for an unknown id; none if there is no language at all.
    static Row<LangMaintainInformation> GetDataInfo(int id);

    // The tag of the player's language.
    static const std::string& GetLangTag();

    static void InitializeDataInfo();
    static void Clear() { InitializeDataInfo(); }

  private:
    void loaded() override { current = nullptr; }

    Row<LangMaintainInformation> current;  // the player's, remembered because every text asks for it
};
