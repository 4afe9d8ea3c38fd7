/*
 * Compares the player's language with the list once, at creation, and switches the component off
 * if no invisible entry matches. Otherwise lateFrame empties the label again whenever it finds
 * text there.
 */
#include "game/masterdata/language/InvisibleLabelByLanguage.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "game/masterdata/language/LangMaintainData.h"

void InvisibleLabelByLanguage::created() {
    const std::string& tag = LangMaintainData::GetLangTag();
    if (std::ranges::any_of(contents,
                            [&](const Content& entry) { return entry.invisible && entry.language == tag; }))
        target = object()->get<engine::Label>();
    else
        setEnabled(false);
}

void InvisibleLabelByLanguage::lateFrame() {
    if (target && !target->text().empty()) target->setText("");
}
