/*
 * Sets the label's alignment from the first entry for the current language, once at creation;
 * without an entry the label keeps its own.
 */
#include "game/masterdata/language/SetAlignmentByLanguage.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "game/masterdata/language/LangMaintainData.h"

void SetAlignmentByLanguage::created() {
    const auto entry = std::ranges::find(contents, LangMaintainData::GetLangTag(), &Content::language);
    engine::Label* label = object()->get<engine::Label>();
    if (label && entry != contents.end()) label->setAlignment(entry->alignment);
}
