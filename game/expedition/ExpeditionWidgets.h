#pragma once

#include <functional>

#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/FailureDialog.h"

class UIViewFlow;

// What the screens of this folder show alike. Any list may be missing.
namespace ExpeditionWidgets {

// What the server says that an expedition may bring.
engine::Routine<> ShowPredictedRewards(engine::Ref<BaseScrollView> list, int expeditionID);

// The player's items of one usage, the highest id first, with a mark on the chosen ones.
using IsChosen = std::function<bool(int itemID)>;
engine::Routine<> ShowItems(engine::Ref<BaseScrollView> list, ItemUsageType usage,
                            UITemplateCard::Callback clickCB, IsChosen isChosen);
void MarkChosen(const BaseScrollView* list, const IsChosen& isChosen);

// Of the collection, the tree, the garden and the kitchen. Without a screen to close, OK does nothing.
FailureDialog GrowthFailure(UIViewFlow* closes);

}  // namespace ExpeditionWidgets
