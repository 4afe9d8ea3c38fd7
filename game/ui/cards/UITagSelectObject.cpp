/*
 * Shows one tag as a row that can be chosen. A click first asks the callback given to Setup, and
 * the mark flips only if that agrees, so row and owner stay in step.
 */
#include "game/ui/cards/UITagSelectObject.h"

#include "game/ui/cards/OptionalWidgets.h"

bool UITagSelectObject::Setup(int tagID, std::function<bool(int)> mayToggle, bool isSelected) {
    info = TagData::GetDataInfo(tagID);
    if (!info) return false;
    id = tagID;
    cb = std::move(mayToggle);
    isSelect = isSelected;
    RefreshUI();
    return true;
}

void UITagSelectObject::OnClk() {
    if (!cb || !cb(id)) return;
    isSelect = !isSelect;
    RefreshUI();
}

void UITagSelectObject::RefreshUI() {
    OptionalWidgets::Write(tagNameLabel, info ? info->GetName() : "");
    OptionalWidgets::Show(isSelectThis, isSelect);
}
