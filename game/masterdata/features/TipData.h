#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

// Something to read while the game loads.
class TipInformation {
  public:
    int id = 0;
    int category = 0;
    std::string spine_skin;  // of the figure beside it
    LanguageDictionary caption, tip;

    std::string GetCaption() const;
    std::string GetTip() const;

    FIELDS(TipInformation, void, id, category, spine_skin, caption, tip)
};

class TipData : public MasterTable<TipData, TipInformation> {
  public:
    static constexpr auto fileName = "Tips.json";

    static Rows<TipInformation> GetInformation(const std::vector<int>& categorys);
};
