/*
 * Selects loading tips by category and turns their caption and text dictionaries into the player's
 * language at each call, so no translated text is stored.
 */
#include "game/masterdata/features/TipData.h"

#include "game/masterdata/language/LanguageLoader.h"

std::string TipInformation::GetCaption() const {
    return LanguageLoader::GetCaption(caption);
}

std::string TipInformation::GetTip() const {
    return LanguageLoader::GetCaption(tip);
}

Rows<TipInformation> TipData::GetInformation(const std::vector<int>& categorys) {
    return selectRows([&](const Information& row) { return isAmong(row.category, categorys); });
}
