/*
 * Finds the title of a qualification in its own language dictionary, and rows by their ids.
 */
#include "game/masterdata/things/QualificationData.h"

#include "game/masterdata/language/LanguageLoader.h"

std::string QualificationInformation::GetTitle() const {
    return LanguageLoader::GetCaption(command_iconName);
}

Rows<QualificationInformation> QualificationData::GetDataInfos(const std::vector<int>& ids) {
    return rowsWithID(ids);
}
