/*
 * Keeps a copy of the entry that a row shows, and on each refill calls RunSetup before TakePlace.
 */
#include "game/ui/lists/UIDropdownItem.h"

void UIDropdownItem::Setup(Data itemData) {
    _itemData = std::move(itemData);
    if (valueLabel) valueLabel->setText(_itemData.name);
}

void UIDropdownItem::FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                              engine::Panel* panel) {
    RunSetup(datas, index, panel);
    TakePlace(datas, index, gridIndex, lineIndex);
}
