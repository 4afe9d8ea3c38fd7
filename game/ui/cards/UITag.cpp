/*
 * Writes the names of some tags into one label. Once overwriteIDs is filled, Setup ignores calls
 * without isOverwrite and enabled() draws those tags instead.
 */
#include "game/ui/cards/UITag.h"

#include "game/ui/cards/OptionalWidgets.h"

void UITag::enabled() {
    if (!overwriteIDs.empty()) Setup(TagData::GetVisibleDataInfos(overwriteIDs), true);
}

void UITag::Setup(const Rows<TagInformation>& tagInfos, bool isOverwrite) {
    if (!overwriteIDs.empty() && !isOverwrite) return;
    OptionalWidgets::Write(tagLabel, TagData::GetNameListByTagList(tagInfos));
    OptionalWidgets::Show(tagRoot, !tagInfos.empty());
}
