/*
 * Finds helper rows by flag, or a single one by flag and index, and resolves their texts through
 * LanguageLoader. The single lookup passes through orWarning, which gets the flag and index for
 * its message.
 */
#include "game/masterdata/features/HelperData.h"

#include "game/masterdata/language/LanguageLoader.h"

std::string HelperInformation::GetCaption() const {
    return LanguageLoader::GetCaption(caption);
}

std::string HelperInformation::GetContent() const {
    return LanguageLoader::GetCaption(content);
}

Rows<HelperInformation> HelperData::GetDataInfos(const std::string& flag) {
    return selectRows([&](const Information& row) { return row.flag == flag; });
}

Row<HelperInformation> HelperData::GetDataInfo(const std::string& flag, int index) {
    return orWarning(firstRow([&](const Information& row) { return row.flag == flag && row.index == index; }),
                     "Missing HelperData Information. flag:{0}, index:{1}", flag, index);
}
