/*
 * Drives the garden screen: the seed and speed-up lists, their buttons and the requests behind
 * them. A touched plot becomes selectingSlot, and the chosen item can be used on it only while the
 * plot's status suits that item. Plots report a new status by event, and a running count of the
 * ripe ones decides whether the receive-all button is enabled. Requests get their callback from
 * Await(), and isWaitingServer keeps a second one from starting before the first has ended.
 */
#include "game/expedition/garden/FarmingPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/expedition/ExpeditionWidgets.h"
#include "game/lobby/LobbyMode.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIRewardRes.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

namespace {

void ShowHarvest(const ServerAPI::UserDataReply& reply) {
    LobbyMode* lobby = LobbyMode::instance();
    const engine::Object* screen =
        lobby ? lobby->OpenUI(reply->responsePrefab_uiBundle, reply->responsePrefab_uiAsset, true) : nullptr;
    if (auto* result = screen ? screen->get<UIRewardRes>() : nullptr)
        result->Setup("2_lobby_farming_result_title", reply->rewardList);
}

}  // namespace

// It listens before the slots below it check themselves for the first time.
void FarmingPanel::enabled() {
    using enum EventNote::EventName;
    UIViewFlow::enabled();
    EventNote::RegisterEvent(UIFarmingSlotStatusUpdate, {this, &FarmingPanel::UIFarmingSlotStatusUpdateCB});
    EventNote::RegisterEvent(UpdateItem, {this, &FarmingPanel::UpdateItemCB});
    // Item events are not heard while the panel is disabled, so the lists are brought up to date
    // by hand. The handler ignores its argument, hence the null.
    UpdateItemCB(nullptr);
    RefreshReceiveAllButton();
}

void FarmingPanel::disabled() {
    using enum EventNote::EventName;
    UIViewFlow::disabled();
    EventNote::RemoveEvent(UIFarmingSlotStatusUpdate, {this, &FarmingPanel::UIFarmingSlotStatusUpdateCB});
    EventNote::RemoveEvent(UpdateItem, {this, &FarmingPanel::UpdateItemCB});
}

// -- Lists and buttons --

void FarmingPanel::UpdateItemCB(const EventNote::IEventData*) {
    ShowSeedList();
    ShowSpeedUpList();
}

void FarmingPanel::ShowList(BaseScrollView* list, Choice& choice) {
    // Once the last piece is used up, the choice is dropped before the list is drawn, so no
    // missing item stays chosen.
    if (choice.itemID > 0 && !ClientData::instance().IsItemEnough(choice.itemID, 1)) choice.itemID = -1;
    // The choice is held by reference, so the same test sees the new id after a touch. These
    // lambdas can outlive the call, so `choice` must be a member such as `seed` or `speedUp`, not
    // a local.
    const auto isChosen = [&choice](int itemID) { return itemID == choice.itemID; };
    const auto choose = [list, &choice, isChosen](UITemplateCard* card, const auto&) {
        choice.itemID = card->thisItem ? card->thisItem->id : -1;
        ExpeditionWidgets::MarkChosen(list, isChosen);
    };
    start(ExpeditionWidgets::ShowItems(list, choice.usage, {this, choose}, isChosen));
}

// With a growing plot selected, `speedUp` can pass and `seed` cannot, since that one needs an idle
// plot. A true result also means that selectingSlot is set, which the confirm handlers rely on.
bool FarmingPanel::CanUse(const Choice& choice) const {
    return choice.itemID > 0 && selectingSlot && selectingSlot->Status() == choice.plots &&
           ClientData::instance().IsItemEnough(choice.itemID, 1);
}

void FarmingPanel::RefreshButtons() {
    OptionalWidgets::Enable(seedConfirmButton, CanUse(seed));
    OptionalWidgets::Enable(speedUpConfirmButton, CanUse(speedUp));
}

void FarmingPanel::UIFarmingSlotStatusUpdateCB(const EventNote::IEventData* data) {
    const auto* change = dynamic_cast<const EventNote::UIFarmingSlotStatusUpdateEventData*>(data);
    if (!change) return;
    // The count is only ever adjusted, so it needs every change exactly once. With two ripe plots,
    // a change from CanReceive to Idle leaves 1, and one from Growing to CanReceive makes it 2
    // again; Idle to Growing touches neither line.
    if (change->originStatus == FarmingSlotStatus::CanReceive) --currentCanReceiveAmount;
    if (change->newStatus == FarmingSlotStatus::CanReceive) ++currentCanReceiveAmount;
    RefreshReceiveAllButton();
}

void FarmingPanel::RefreshReceiveAllButton() {
    OptionalWidgets::Enable(receiveAllButton, currentCanReceiveAmount > 0);
}

// -- Touches --

void FarmingPanel::ClickFarmingSlotCallback(FarmingSlot* slot) {
    // The old slot is unmarked before the new one is marked, so touching the same slot twice
    // leaves it selected.
    if (selectingSlot) selectingSlot->SetSelected(false);
    selectingSlot = slot;
    slot->SetSelected(true);
    if (slot->Status() == FarmingSlotStatus::CanReceive) Receive({slot->SlotID()});
}

void FarmingPanel::ClickSeedConfirm() {
    if (CanUse(seed)) Planting(selectingSlot->SlotID(), seed.itemID);
}

void FarmingPanel::ClickSpeedUpConfirm() {
    if (CanUse(speedUp)) SpeedUp(selectingSlot->SlotID(), speedUp.itemID);
}

void FarmingPanel::ReceiveAll() {
    std::vector<int> ripe;
    for (const FarmingSlot* slot : farmingSlotList)
        if (slot && slot->Status() == FarmingSlotStatus::CanReceive) ripe.push_back(slot->SlotID());
    Receive(ripe);
}

void FarmingPanel::OpenCrafting() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->OpenUIByConfig("2_lobby_crafting", true);
}

// -- Requests --

ServerAPI::callback_sro FarmingPanel::Await(engine::Handler<const ServerAPI::UserDataReply&> next) {
    // The flag is set while the callback is being built and cleared only when the request ends.
    // Call this only for a request that is sent at once, after testing the flag; otherwise it
    // would stay set and block the later ones.
    isWaitingServer = true;
    return Request(this, ExpeditionWidgets::GrowthFailure(this))
        .Finally([this] { isWaitingServer = false; })
        .Merge(std::move(next));
}

void FarmingPanel::Planting(int slotID, int seedID) {
    if (isWaitingServer) return;
    engine::logInfo(engine::compose("Planting slotID:{0} seedID:{1}", slotID, seedID));
    ServerAPI::FarmingPlanting(slotID, seedID, Await());
}

void FarmingPanel::SpeedUp(int slotID, int itemID) {
    if (!isWaitingServer) ServerAPI::FarmingSpeedUp(slotID, itemID, Await());
}

void FarmingPanel::Receive(const std::vector<int>& slotIDList) {
    // Await() is evaluated only if the test passes, so a refused call leaves the flag to the
    // request that is running.
    if (!isWaitingServer) ServerAPI::FarmingReceive(slotIDList, Await(&ShowHarvest));
}
