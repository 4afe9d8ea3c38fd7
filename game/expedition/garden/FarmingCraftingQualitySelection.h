#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class UIQuality;
class UITemplateCard;

// A slot of the kitchen: a resource or the product, and how many of it.
class FarmingCraftingQualitySelection : public engine::Component {
  public:
    void SetItem(int itemID, int max, int value) { Fill(itemID, max, value, true); }
    void ShowItem(int itemID, int max, int value) { Fill(itemID, max, value, false); }  // without the stepper
    void Clear();

    int ItemID() const { return currentItemID; }  // -1 while it is empty
    int Value() const;
    int Max() const;

  private:
    void Fill(int itemID, int max, int value, bool showsStepper);

    engine::Ref<engine::Object> emptyObject;
    engine::Ref<UITemplateCard> stuffCard;
    engine::Ref<UIQuality> qualitySelection;
    int currentItemID = -1;

    FIELDS(FarmingCraftingQualitySelection, Component, emptyObject, stuffCard, qualitySelection)
};
