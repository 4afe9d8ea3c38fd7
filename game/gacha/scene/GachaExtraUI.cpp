/*
 * Writes the selected gacha's further hints onto their objects whenever it is enabled or
 * refreshed; SetHint also serves GachaDetails for the hints beside the pull buttons.
 */
#include "game/gacha/scene/GachaExtraUI.h"

#include "game/gacha/scene/GachaMode.h"
#include "game/net/apidata/GachaInfo.h"
#include "game/ui/cards/OptionalWidgets.h"

void GachaExtraUI::SetHint(const std::vector<std::string>* hintList, const HintObjects& hint) {
    for (size_t i = 0; i < hint.size(); ++i) {
        // The size is tested before the index, so three objects with two texts leave the third
        // hidden.
        const bool hasText = hintList && i < hintList->size() && !(*hintList)[i].empty();
        OptionalWidgets::Show(hint[i], hasText);
        if (hint[i] && hasText)
            OptionalWidgets::Write(hint[i]->getBelow<engine::Label>(true),
                                   LanguageLoader::ProcessString((*hintList)[i]));
    }
}

void GachaExtraUI::RefreshUI() {
    const GachaInfo* gacha = GachaMode::ins ? GachaMode::ins->Selected() : nullptr;
    // With no scene or no selection there is nothing to tell, so the object switches itself off.
    if (!gacha) return Close();
    SetHint(gacha->hint_fixed ? &gacha->hint_fixed->extra : nullptr, hint_fixed);
    SetHint(gacha->hint_dynamic ? &gacha->hint_dynamic->extra : nullptr, hint_dynamic);
}

void GachaExtraUI::Close() {
    object()->setActive(false);
}
