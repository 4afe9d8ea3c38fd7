/*
 * Lets the player pick one item and reports it through selectCB after closing, or nullptr when the
 * remove button is used. InitializeSelector stores the type and callbacks and then activates the
 * screen, which builds the list.
 */
#include "game/equipment/items/ItemSelector.h"

#include "game/cards/ScreenOfKey.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIButton.h"

ItemSelector* ItemSelector::Open() {
    return ScreenOfKey<ItemSelector>("2_lobby_itemSelector");
}

void ItemSelector::InitializeSelector(const std::string& type, Picked selected, Picked pressed,
                                      engine::Handler<> closed) {
    // The type must be set before activation, since Initialize reads it for the filter bar and the
    // captions.
    displayType = type;
    selectCB = std::move(selected);
    pressCB = std::move(pressed);
    closeCB = std::move(closed);
    object()->setActive(true);
}

void ItemSelector::RefreshOtherUI() {
    const std::string key = "2_itemSelector_" + displayType;
    if (title) title->setText(Caption::Get(key + "_h1"));
    if (hintLabel) hintLabel->setText(Caption::Get(key + "_hint"));
    if (scrollView && scrollView->HintEmptyLabel) scrollView->SetEmptyHint(0, Caption::Get(key + "_empty"));
    if (uitable) uitable->layOutLater();
}

void ItemSelector::SetupItem(int index, const Item& dataInfo, BaseScrollViewObject* bsvo, bool& res) {
    ItemPanel::SetupItem(index, dataInfo, bsvo, res);
    if (!res) return;
    // The item is captured by value, so a long press reports it as it was when the row was set up.
    const auto pressed = [this, dataInfo](UITemplateCard* row, std::shared_ptr<Asset>) {
        pressCB ? pressCB(&dataInfo) : UseItem(row, nullptr);
    };
    bsvo->object()->get<UITemplateCard>()->longPressCB = {this, pressed};
}

void ItemSelector::ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset>) {
    CloseWith(self->thisItem);
}

void ItemSelector::RemoveItem() {
    CloseWith(std::nullopt);
}

void ItemSelector::CloseWith(std::optional<Item> item) {
    Close();
    // The pointer is to a local copy and ends with this call; a receiver that keeps the item must
    // copy it.
    selectCB(item ? &*item : nullptr);
}
