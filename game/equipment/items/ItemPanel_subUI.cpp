/*
 * Adds a detail view to the item list: a chosen row is copied into a large card, with its time
 * period if it has an end date. Each finished fill taps the first row by itself, and the large
 * card's own tap goes to UseItem.
 */
#include "game/equipment/items/ItemPanel_subUI.h"

#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/time/UITimePeriod.h"

void ItemPanel_subUI::RefreshOtherUI() {
    ItemPanel::RefreshOtherUI();
    OptionalWidgets::Show(nonSelectedHint, true);
    OptionalWidgets::Show(selectItem_ui, false);
    OptionalWidgets::Show(timeHint, false);
}

void ItemPanel_subUI::EndShowListCB() {
    if (!selectItem_ui) return;
    const std::vector<UITemplateCard*> rows = CardGrid::CellsOf<UITemplateCard>(scrollView);
    // An empty list brings back the hint that nothing is selected.
    if (rows.empty()) return RefreshOtherUI();
    // The highest row wins, then the leftmost: of (0, 0), (100, 0) and (0, -100) the first is
    // taken.
    ClickItemCB(*std::ranges::max_element(rows,
                                          [](const UITemplateCard* a, const UITemplateCard* b) {
                                              const glm::vec3 first = a->object()->localPosition(),
                                                              second = b->object()->localPosition();
                                              return std::pair(first.y, -first.x) <
                                                     std::pair(second.y, -second.x);
                                          }),
                nullptr);
}

void ItemPanel_subUI::ClickItemCB(UITemplateCard* self, std::shared_ptr<Asset>) {
    if (!self || !self->thisItem || !self->info_item) return;
    Choose(self->id);
    OptionalWidgets::Show(nonSelectedHint, false);
    if (selectItem_ui) selectItem_ui->Setup(0, &*self->thisItem, {this, &ItemPanel_subUI::UseItem});
    if (timeHint) timeHint->Setup(self->info_item->time());
    // An item without an end date hides the period that was just set up.
    OptionalWidgets::Show(timeHint, !self->info_item->dateEnd.empty());
}
