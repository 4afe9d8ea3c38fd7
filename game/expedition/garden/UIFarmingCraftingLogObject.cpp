/*
 * Fills one row of the crafting log with the cards of what went in and what came out, and shows
 * the mark that matches the verdict.
 */
#include "game/expedition/garden/UIFarmingCraftingLogObject.h"

#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"

namespace {

void ShowLoggedItems(const std::vector<engine::Ref<UITemplateCard>>& cards,
                     const std::vector<Stuff>& things) {
    // Stops at the first unset card, and things beyond the last card are not shown. With four
    // cards and two things, the last two cards are hidden, so nothing from an earlier Setup()
    // stays visible.
    for (int i = 0; i < std::ssize(cards) && cards[i]; ++i) {
        OptionalWidgets::Show(cards[i], i < std::ssize(things));
        if (i >= std::ssize(things)) continue;
        const Item item(things[i].id, things[i].amount);
        cards[i]->Setup(i, &item);
    }
}

}  // namespace

void UIFarmingCraftingLogObject::Setup(const FarmingCraftingLog& logData) {
    using enum FarmingCraftingResultType;
    ShowLoggedItems(resourceCardList, logData.resourceList);
    ShowLoggedItems(rewardCardList, logData.rewardList);
    OptionalWidgets::Show(successfulObject, logData.resultType == Successful);
    OptionalWidgets::Show(almostObject, logData.resultType == Almost);
    OptionalWidgets::Show(failedObject, logData.resultType == Failed);
}
