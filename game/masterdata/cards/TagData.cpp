/*
 * Selects tags by usage or id, joins their names into one text and picks out the story tags that
 * call for a warning. The queries filter the table anew on each call. The name list for ids
 * narrows them to visible rows and hands those to the overload for rows; the warning check falls
 * back on the usage query when the player has no list.
 */
#include "game/masterdata/cards/TagData.h"

#include "game/foundation/FoundationHooks.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/LanguageLoader.h"

std::string TagInformation::GetName() const {
    return LanguageLoader::GetCaption(name);
}

std::string TagInformation::GetInfo() const {
    return LanguageLoader::GetCaption(info);
}

double TagInformation::GetKillerRate() const {
    // The second piece of the caption is the factor: "A ×1.5" splits into "A " and "1.5" and gives
    // 1.5. A piece that can't be read as a number gives 0, not the -1 of a missing sign. Since the
    // caption is localized, each translation has to keep the sign.
    const std::vector<std::string> parts = engine::split(GetInfo(), "×");
    return parts.size() < 2 ? -1 : engine::parseDouble(engine::trim(parts[1])).value_or(0);
}

Rows<TagInformation> TagData::GetDataInfoByUsage(Usage usage, bool excludeInvisible) {
    return selectRows([&](const Information& row) {
        return isAmong(usage, row.usage) && (row.isVisible || !excludeInvisible);
    });
}

Rows<TagInformation> TagData::GetVisibleDataInfos(const std::vector<int>& ids) {
    return selectRows([&](const Information& row) { return row.isVisible && isAmong(row.id, ids); });
}

std::vector<int> TagData::GetTagIDByUsage(Usage usage) {
    std::vector<int> ids;
    for (const Row<Information>& tag : GetDataInfoByUsage(usage, true)) ids.push_back(tag->id);
    return ids;
}

std::string TagData::GetNameListByTagList(const std::vector<int>& ids, const std::string& tagFormat) {
    return GetNameListByTagList(GetVisibleDataInfos(ids), tagFormat);
}

std::string TagData::GetNameListByTagList(const Rows<TagInformation>& tags, const std::string& tagFormat) {
    const std::string format =
        tagFormat.empty() ? Caption::Get("2_lobby_character_story_tag_format") : tagFormat;
    std::string text;
    // An empty text, not the position, marks the first name, so a hidden tag at the start doesn't
    // leave a stray separator. Names A and B with the format ", {0}" give "A, B".
    for (const Row<Information>& tag : tags)
        if (tag->isVisible) text += text.empty() ? tag->GetName() : engine::compose(format, tag->GetName());
    return text;
}

bool TagData::ContainWarningTag(const std::vector<int>& tagList, std::vector<int>& containList) {
    // Emptied before the early return, so that the caller doesn't read the result of an earlier
    // call.
    containList.clear();
    if (!foundationHooks.hasClientInfo() || !ProjectConfig::isAdult) return false;
    // Only an absent list falls back on all visible story tags; a list that is present but empty
    // means no warnings.
    const std::vector<int> warned = player().warningStoryTagList().value_or(GetTagIDByUsage(Usage::Story));
    for (const int tag : tagList)
        if (isAmong(tag, warned)) containList.push_back(tag);
    return !containList.empty();
}
