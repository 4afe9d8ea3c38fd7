/*
 * Switches a kitchen slot between its empty look and a card with an amount. Fill() and Clear()
 * both set currentItemID, which tells the two states apart, while the amount itself lives only in
 * the quality widget.
 */
#include "game/expedition/garden/FarmingCraftingQualitySelection.h"

#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIQuality.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"

void FarmingCraftingQualitySelection::Fill(int itemID, int max, int value, bool showsStepper) {
    using OptionalWidgets::Show;
    // A negative id stands for no item, so filling with it empties the slot.
    if (itemID < 0) return Clear();
    currentItemID = itemID;
    const Item item = ClientData::instance().GetItem(itemID);
    Show(emptyObject, false);
    Show(stuffCard, true);
    if (stuffCard) stuffCard->Setup(0, &item);
    Show(qualitySelection, showsStepper);
    if (!qualitySelection) return;
    // The maximum goes first, so that the value is not set against the previous item's range.
    qualitySelection->SetMax(max);
    qualitySelection->SetValue(value);
}

void FarmingCraftingQualitySelection::Clear() {
    currentItemID = -1;
    OptionalWidgets::Show(emptyObject, true);
    OptionalWidgets::Show(stuffCard, false);
    OptionalWidgets::Show(qualitySelection, false);
}

int FarmingCraftingQualitySelection::Value() const {
    return qualitySelection ? qualitySelection->Value() : 0;
}

int FarmingCraftingQualitySelection::Max() const {
    return qualitySelection ? qualitySelection->Max() : 0;
}
