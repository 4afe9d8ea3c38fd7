/*
 * Finds the row whose originalLang list holds a tag and offers that row's own tag as the
 * substitute. The first lookup loads the table from built-in text, so callers needn't prepare it.
 */
#include "game/masterdata/language/LangEmptyRedirectData.h"

#include <algorithm>

#include "game/masterdata/language/BuiltinText.h"

Row<LangEmptyRedirectInformation> LangEmptyRedirectData::GetDataInfoByOriginal(const std::string& tag) {
    if (!IsSet()) InitializeDataInfo();
    auto row = firstRow([&](const Information& row) {
        return std::find(row.originalLang.begin(), row.originalLang.end(), tag) != row.originalLang.end();
    });
    if (!row) engine::logWarning("Missing LangEmptyRedirect Information: " + tag);
    return row;
}

std::string LangEmptyRedirectData::GetLangEmptyRedirectTag(const std::string& tag, bool* hasRedirect) {
    const auto row = GetDataInfoByOriginal(tag);
    // The flag tells a missing row from a found one, which the returned tag alone can't do if a
    // row names the same tag.
    if (hasRedirect) *hasRedirect = row != nullptr;
    return row ? row->tag : tag;
}

void LangEmptyRedirectData::InitializeDataInfo() {
    SetDataInfo(BuiltinText(fileName));
}
