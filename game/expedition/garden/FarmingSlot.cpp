/*
 * Keeps one plot's widgets in step with the garden data. UpdateStatus() works out the present
 * state, announces a changed status, and then stores and draws the new state. It runs when the
 * slot is enabled, on the farming event and, while a seed grows, in each frame.
 */
#include "game/expedition/garden/FarmingSlot.h"

#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/ItemData.h"
#include "game/ui/cards/OptionalWidgets.h"

void FarmingSlot::enabled() {
    UpdateStatus();
    EventNote::RegisterEvent(EventNote::EventName::UpdateFarming, {this, &FarmingSlot::UpdateFarmingEventCB});
}

void FarmingSlot::disabled() {
    EventNote::RemoveEvent(EventNote::EventName::UpdateFarming, {this, &FarmingSlot::UpdateFarmingEventCB});
}

void FarmingSlot::frame() {
    // Only a growing plot changes by the passing of time alone, so the others can wait for the
    // event.
    if (plot.status == SlotStatus::Growing) UpdateStatus();
}

// Who hears of a new status still reads the old one from the slot.
void FarmingSlot::UpdateStatus() {
    Plot present = Plot::Of(slotID);
    // The name is looked up only for a new seed, not in each frame of its growth. An emptied plot
    // has seedID -1 and keeps the old name.
    if (present.seedID != plot.seedID && present.seedID > 0) {
        const auto seedItemInfo = ItemData::GetDataInfo(present.seedID);
        seedName = seedItemInfo ? seedItemInfo->GetName() : "";
    }
    if (present.status != plot.status)
        EventNote::TriggerEvent(
            EventNote::EventName::UIFarmingSlotStatusUpdate,
            EventNote::UIFarmingSlotStatusUpdateEventData(slotID, plot.status, present.status));
    plot = std::move(present);
    Refresh();
}

void FarmingSlot::Refresh() {
    using namespace OptionalWidgets;
    Show(idleObject, plot.status == SlotStatus::Idle);
    Show(growingObject, plot.status == SlotStatus::Growing);
    Show(canReceiveObject, plot.status == SlotStatus::CanReceive);
    Write(canReceiveSeedNameLabel, seedName);
    Write(growingSeedNameLabel, seedName);
    if (plot.status != SlotStatus::Growing) return;
    int type = 0;
    Write(growingReaminTimeLabel,
          Caption::Get("2_lobby_farming_hint_processing", plot.endTime.GetTC_RestTime(type)));
}

void FarmingSlot::SetSelected(bool isSelected) {
    OptionalWidgets::Show(selectedObject, isSelected);
}
