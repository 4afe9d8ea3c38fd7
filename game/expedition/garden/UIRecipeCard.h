#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class FarmingCraftingRecipeInformation;
class HintUISetByKey;
class UIButton;
class UITemplateCard;

// What a row of the recipes has beside its card: the mask of an unknown one, and the badge.
class UIRecipeCard : public engine::Component {
  public:
    void Setup(const FarmingCraftingRecipeInformation& recipeData);  // after the card has shown the product

  private:
    engine::Ref<UITemplateCard> itemCard;
    engine::Ref<engine::Object> unknownObject;
    engine::Ref<UIButton> button;
    engine::Ref<HintUISetByKey> hintUI;

    FIELDS(UIRecipeCard, Component, itemCard, unknownObject, button, hintUI)
};
