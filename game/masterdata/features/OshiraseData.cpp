/*
 * Picks an announcement's texts in the player's language and reads its date, putting undated ones
 * at the far end of time.
 */
#include "game/masterdata/features/OshiraseData.h"

#include "game/masterdata/language/LanguageLoader.h"

std::string OshiraseInformation::GetCaption() const {
    return LanguageLoader::GetCaption(caption);
}

std::string OshiraseInformation::GetInfo() const {
    return LanguageLoader::GetCaption(info);
}

engine::DateTime OshiraseInformation::GetDate() const {
    return engine::parseDate(date).value_or(engine::DateTime::max());
}
