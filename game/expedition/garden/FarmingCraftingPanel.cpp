#include "game/expedition/garden/FarmingCraftingPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/expedition/ExpeditionWidgets.h"
#include "game/expedition/garden/UIRecipeCard.h"
#include "game/social/ListFill.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

void FarmingCraftingPanel::enabled() {
    UIViewFlow::enabled();
    Cancel();
    start(ShowRecipeList());
    ShowResourceList();
    isWaitingServer = false;
    Listen(EventNote::RegisterEvent);
    if (ClientData::instance().farmingCraftingLogs)
        start(ShowLogList());
    else
        QueryLog();
}

void FarmingCraftingPanel::disabled() {
    UIViewFlow::disabled();
    Listen(EventNote::RemoveEvent);
}

void FarmingCraftingPanel::Listen(void (*change)(EventNote::EventName, const EventNote::Handler&)) {
    using enum EventNote::EventName;
    change(UpdateFarmingCraftingRecipe, {this, &FarmingCraftingPanel::UpdateFarmingCraftingRecipeCB});
    change(UpdateItem, {this, &FarmingCraftingPanel::UpdateItemCB});
    change(UpdateFarmingCraftingLogs, {this, &FarmingCraftingPanel::UpdateFarmingCraftingLogsCB});
}

// -- Modes --

void FarmingCraftingPanel::ToggleRecipeMode(bool value) {
    if (value) SwitchToRecipeMode();
}

void FarmingCraftingPanel::ToggleCraftingMode(bool value) {
    if (value) SwitchToCraftingMode();
}

void FarmingCraftingPanel::SwitchTo(ControllStatus mode) {
    status = mode;
    Cancel();
}

void FarmingCraftingPanel::Cancel() {
    OptionalWidgets::Show(resourceScrollView, true);
    for (const ::BaseScrollView* list : {resourceScrollView, recipeScrollView})
        ExpeditionWidgets::MarkChosen(list, [](int) { return false; });
    ClearResources();
}

void FarmingCraftingPanel::ClearResources() {
    pot.resources.clear();
    for (FarmingCraftingQualitySelection* slot : resourceSlotList)
        if (slot) slot->Clear();
    if (rewardSlot) rewardSlot->Clear();
    currentRecipeItemID = -1;
    currentRecipeData = nullptr;
    canCrafting = false;
}

void FarmingCraftingPanel::CheckButtons() {
    OptionalWidgets::Enable(cancelButton, !pot.resources.empty());
    OptionalWidgets::Enable(craftButton, canCrafting);
}

// -- Free choice --

void FarmingCraftingPanel::ShowResourceList() {
    start(ExpeditionWidgets::ShowItems(resourceScrollView, ItemUsageType::FarmingCraftingResource,
                                       {this, &FarmingCraftingPanel::ClickResourceItemCB},
                                       [this](int itemID) { return pot.Holds(itemID); }));
}

// For -1, the first empty one.
FarmingCraftingQualitySelection* FarmingCraftingPanel::SlotOf(int itemID) const {
    for (FarmingCraftingQualitySelection* slot : resourceSlotList)
        if (slot && slot->ItemID() == itemID) return slot;
    return nullptr;
}

void FarmingCraftingPanel::ClickResourceItemCB(UITemplateCard* card, std::shared_ptr<Asset>) {
    if (status == ControllStatus::Recipe || !card->thisItem) return;
    const int itemID = card->thisItem->id;
    const CraftingPot::Change change = pot.Toggle(itemID);
    if (change == CraftingPot::Change::None) return;
    const bool isAdded = change == CraftingPot::Change::Added;
    if (FarmingCraftingQualitySelection* slot = SlotOf(isAdded ? -1 : itemID))
        slot->SetItem(isAdded ? itemID : -1, ClientData::instance().GetItemAmount(itemID), 1);
    card->SetSelector(isAdded);
    canCrafting = pot.IsFull();
}

void FarmingCraftingPanel::UpdateItemCB(const EventNote::IEventData*) {
    pot.DropUsedUp();
    for (FarmingCraftingQualitySelection* slot : resourceSlotList) {
        if (slot && pot.Holds(slot->ItemID()))
            slot->SetItem(slot->ItemID(), ClientData::instance().GetItemAmount(slot->ItemID()), 1);
        else if (slot)
            slot->Clear();
    }
    if (status == ControllStatus::Recipe)
        SetRecipeReources(currentRecipeItemID, -1);
    else
        canCrafting = pot.IsFull();
    ShowResourceList();
}

// -- By recipe --

engine::Routine<> FarmingCraftingPanel::ShowRecipeList() {
    if (!recipeScrollView) co_return;
    const Hold overlay = UILoading::Open();
    const auto setup = [this](int index, const auto& recipe, BaseScrollViewObject* row, bool& res) {
        res = SetupRecipeRow(index, *recipe, *row->object());
    };
    recipeScrollView->SetSort(::BaseScrollView::SortByNumericNameAscending);
    co_await recipeScrollView->ShowList(Recipes::Sorted(ClientData::instance().myFarmingCraftingRecipe),
                                        setup, {},
                                        ToStartIf(!std::exchange(keepScrollPosAfterCrafting, false)));
}

bool FarmingCraftingPanel::SetupRecipeRow(int index, const FarmingCraftingRecipeInformation& recipe,
                                          engine::Object& row) {
    auto* card = row.get<UITemplateCard>();
    auto* recipeCard = row.get<UIRecipeCard>();
    if (!card || !recipeCard) {
        engine::logWarning(engine::compose("Didn't attach {0} script. (id: {1})",
                                           card ? "uiRecipeCard" : "UITemplateCard", recipe.id));
        return false;
    }
    const Item product(recipe.rewardItemID, 0);
    card->Setup(index, &product, {this, &FarmingCraftingPanel::ClickRecipeItemCB}, std::to_string(index));
    card->SetSelector(product.id == currentRecipeItemID);
    recipeCard->Setup(recipe);
    return true;
}

void FarmingCraftingPanel::ClickRecipeItemCB(UITemplateCard* card, std::shared_ptr<Asset>) {
    currentRecipeItemID = -1;
    const int productID = card->thisItem ? card->thisItem->id : -1;
    ExpeditionWidgets::MarkChosen(recipeScrollView, [=](int itemID) { return itemID == productID; });
    SetRecipeReources(productID, 1);
}

void FarmingCraftingPanel::SetRecipeReources(int recipeRewardID, int amount) {
    const ClientData& data = ClientData::instance();
    currentRecipeData = data.GetFarmingCraftingRecipeByRewardID(recipeRewardID);
    if (!currentRecipeData) return;
    if (!currentRecipeData->IsLearned()) return ClearResources();

    currentRecipeItemID = recipeRewardID;
    pot.resources = currentRecipeData->ResourceItems();
    for (size_t i = 0; i < std::min(pot.resources.size(), recipeResourceList.size()); ++i)
        if (const Item owned = data.GetItem(pot.resources[i].id); recipeResourceList[i])
            recipeResourceList[i]->Setup(static_cast<int>(i), &owned);
    OnRecipeAmountChange(1);

    const int most = data.GetCraftingMaxAmount(currentRecipeData.get());
    if (rewardSlot)
        rewardSlot->SetItem(recipeRewardID, most,
                            std::max(1, std::min(amount < 0 ? rewardSlot->Value() : amount, most)));
    canCrafting = most > 0;
}

void FarmingCraftingPanel::OnRecipeAmountChange(int amount) {
    if (!currentRecipeData) return;
    const std::vector<Stuff> needs = currentRecipeData->ResourceItems();
    for (size_t i = 0; i < std::min(needs.size(), resourceSlotList.size()); ++i)
        if (resourceSlotList[i])
            resourceSlotList[i]->ShowItem(needs[i].id, ClientData::instance().GetItemAmount(needs[i].id),
                                          amount * needs[i].amount);
}
