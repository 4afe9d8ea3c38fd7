/*
 * Adds the verdict of a craft to the common reward screen: the base class gets the title and the
 * rewards, then the matching mark is shown and the navigator, if there is one, speaks a fitting
 * line.
 */
#include "game/expedition/garden/UIFarmingCraftingRewardRes.h"

#include "game/cards/figures/NavigatorController.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIFarmingCraftingRewardRes::Setup(FarmingCraftingResultType resultType, const std::string& titleKey,
                                       const std::vector<Stuff>& resultList, engine::Handler<> cb,
                                       engine::Handler<> ok) {
    using enum FarmingCraftingResultType;
    UIRewardRes::Setup(titleKey, resultList, std::move(cb), std::move(ok));
    OptionalWidgets::Show(failedObject, resultType == Failed);
    OptionalWidgets::Show(almostObject, resultType == Almost);
    OptionalWidgets::Show(successfulObject, resultType == Successful);
    // Speak() uses the navigator without testing it, so the test has to stand here.
    if (navigator) Speak(resultType, resultList);
}

void UIFarmingCraftingRewardRes::Speak(FarmingCraftingResultType resultType,
                                       const std::vector<Stuff>& resultList) {
    // Stays empty unless the craft succeeded; only then do the product ids go along with the voice
    // line.
    std::vector<int> products;
    switch (resultType) {
        case FarmingCraftingResultType::Failed:
            navigator->cvType = VoiceLineType::crafting_failed;
            break;
        case FarmingCraftingResultType::Almost:
            navigator->cvType = VoiceLineType::crafting_almost;
            break;
        case FarmingCraftingResultType::Successful:
            navigator->cvType = VoiceLineType::crafting_successful;
            for (const Stuff& product : resultList) products.push_back(product.id);
            break;
        default:
            // Any other result has no line, so the navigator is hidden and nothing is played.
            return OptionalWidgets::Show(navigator, false);
    }
    // An earlier Setup() may have hidden the navigator, so it is shown again before it speaks.
    OptionalWidgets::Show(navigator, true);
    navigator->PlayCV(std::move(products));
}
