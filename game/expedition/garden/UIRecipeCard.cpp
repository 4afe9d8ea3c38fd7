/*
 * Adds to a recipe's card what depends on the recipe itself: an ID for its button and its hint
 * and, while the recipe is not learned, a masked name and a substitute description.
 */
#include "game/expedition/garden/UIRecipeCard.h"

#include "game/expedition/garden/GardenRules.h"
#include "game/lobby/hints/HintUI.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"

void UIRecipeCard::Setup(const FarmingCraftingRecipeInformation& recipeData) {
    const std::string id = std::to_string(recipeData.id);
    if (button) {
        button->buttonID = id;
        button->RegisterID();
    }
    if (hintUI) hintUI->key = ConfigStringData::GetConfig("2_lobby_crafting_HintKey") + "_" + id;
    OptionalWidgets::Show(unknownObject, !recipeData.IsLearned());
    if (recipeData.IsLearned() || !itemCard) return;

    // The mask is applied to the text that the labels hold now, so the product's name must be in
    // them already; a learned recipe has returned above with its name intact.
    const std::string mask = Caption::Get("2_lobby_farmingCrafting_unknown_recipe_name_char");
    for (engine::Label* label : {itemCard->namePrefix, itemCard->stuffName})
        if (label) label->setText(Recipes::Masked(label->text(), mask));
    OptionalWidgets::Write(itemCard->stuffInfo, Caption::Get("2_lobby_farmingCrafting_unknown_recipe_info"));
}
