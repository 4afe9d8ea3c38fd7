/*
 * Gives the texts of a tip in the current language through LanguageLoader, and selects tips by
 * category in the order of the table, so an empty list of categories selects none.
 */
#include "game/masterdata/TipData.h"

#include "game/masterdata/LanguageLoader.h"

std::string TipInformation::GetCaption() const {
    return LanguageLoader::GetCaption(caption);
}

std::string TipInformation::GetTip() const {
    return LanguageLoader::GetCaption(tip);
}

Rows<TipInformation> TipData::GetInformation(const std::vector<int>& categorys) {
    return selectRows([&](const Information& row) { return isAmong(row.category, categorys); });
}
