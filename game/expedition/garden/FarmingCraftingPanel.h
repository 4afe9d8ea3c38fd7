#pragma once

#include "game/expedition/garden/FarmingCraftingQualitySelection.h"
#include "game/expedition/garden/GardenRules.h"
#include "game/foundation/EventNote.h"
#include "game/foundation/Hold.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/UIViewFlow.h"

class VellumSpiritGatherEffect;

// The kitchen: four resources go into the pot, chosen freely or by a recipe, and the server judges them.
class FarmingCraftingPanel : public UIViewFlow {
  public:
    enum class ControllStatus { Crafting = 0, Recipe = 1 };

    static constexpr double EFFECT_SECONDS = 1.65;  // between the button and the request

    // -- Filling the pot (FarmingCraftingPanel.cpp) --

    void ToggleRecipeMode(bool value);
    void ToggleCraftingMode(bool value);
    void SwitchToRecipeMode() { SwitchTo(ControllStatus::Recipe); }
    void SwitchToCraftingMode() { SwitchTo(ControllStatus::Crafting); }
    void Cancel();

    void ClickResourceItemCB(UITemplateCard* card, std::shared_ptr<Asset>);
    void ClickRecipeItemCB(UITemplateCard* card, std::shared_ptr<Asset>);
    // By the recipe's product. An amount below 0 keeps the chosen one.
    void SetRecipeReources(int recipeRewardID, int amount);
    void OnRecipeAmountChange(int amount);

    void enabled() override;
    void disabled() override;
    void frame() override { CheckButtons(); }

    // -- Crafting and its log (FarmingCraftingPanelCraft.cpp) --

    void ClickCraftingConfirm();

  private:
    void Listen(void (*change)(EventNote::EventName, const EventNote::Handler&));
    void SwitchTo(ControllStatus mode);
    void ClearResources();
    void CheckButtons();
    FarmingCraftingQualitySelection* SlotOf(int itemID) const;
    void ShowResourceList();
    engine::Routine<> ShowRecipeList();
    bool SetupRecipeRow(int index, const FarmingCraftingRecipeInformation& recipe, engine::Object& row);
    void UpdateItemCB(const EventNote::IEventData*);
    void UpdateFarmingCraftingRecipeCB(const EventNote::IEventData*) { start(ShowRecipeList()); }

    void Crafting();
    Hold ShutPot();
    engine::Routine<> craft(std::vector<Stuff> stuffs);
    void QueryLog();
    engine::Routine<> ShowLogList();
    void UpdateFarmingCraftingLogsCB(const EventNote::IEventData*) { start(ShowLogList()); }

    std::vector<engine::Ref<FarmingCraftingQualitySelection>> resourceSlotList;
    engine::Ref<FarmingCraftingQualitySelection> rewardSlot;
    engine::Ref<::BaseScrollView> recipeScrollView, resourceScrollView, logScrollView;
    std::vector<engine::Ref<UITemplateCard>>
        recipeResourceList;  // the chosen recipe's, with the owned amounts
    engine::Ref<UIButton> craftButton, cancelButton;
    engine::Ref<VellumSpiritGatherEffect> SpiritGatherEffect;
    engine::Ref<engine::Object> lid;  // keeps touches off while the pot cooks

    ControllStatus status = ControllStatus::Crafting;
    CraftingPot pot;
    bool canCrafting = false;
    bool isWaitingServer = false;
    bool keepScrollPosAfterCrafting = false;
    int currentRecipeItemID = -1;  // the product of the chosen recipe, if that is learned
    std::shared_ptr<FarmingCraftingRecipeInformation> currentRecipeData;

    FIELDS(FarmingCraftingPanel, UIViewFlow, resourceSlotList, rewardSlot, recipeScrollView,
           recipeResourceList, resourceScrollView, craftButton, cancelButton, logScrollView,
           SpiritGatherEffect, lid)
    ACTIONS(ToggleRecipeMode, ToggleCraftingMode, SwitchToRecipeMode, SwitchToCraftingMode, Cancel,
            OnRecipeAmountChange, ClickCraftingConfirm)
};
