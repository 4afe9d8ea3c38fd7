/*
 * Represents one garden plot on the screen and remembers the state it last showed. Status()
 * answers from that memory, so it changes only when UpdateStatus() runs, and a touch hands the
 * slot itself to clickCallback.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/expedition/garden/GardenRules.h"
#include "game/foundation/EventNote.h"

// One plot of the garden. It ripens by the server's clock, without asking.
class FarmingSlot : public engine::Component {
  public:
    using SlotStatus = FarmingSlotStatus;

    int SlotID() const { return slotID; }
    SlotStatus Status() const { return plot.status; }
    void UpdateStatus();
    void Refresh();
    void SetSelected(bool isSelected);
    void OnClick() { clickCallback(this); }

    void enabled() override;
    void disabled() override;
    void frame() override;

  private:
    void UpdateFarmingEventCB(const EventNote::IEventData*) { UpdateStatus(); }

    int slotID = 0;
    engine::Event<FarmingSlot*> clickCallback;
    engine::Ref<engine::Object> idleObject, growingObject, canReceiveObject, selectedObject;
    engine::Ref<engine::Label> growingReaminTimeLabel, growingSeedNameLabel, canReceiveSeedNameLabel;

    // Starts as Idle without a seed. A plot that is already ripe at the first update is therefore
    // reported as a change from Idle to CanReceive, which lets a listener count it.
    Plot plot;
    std::string seedName;

    FIELDS(FarmingSlot, Component, slotID, clickCallback, idleObject, growingObject, canReceiveObject,
           selectedObject, growingReaminTimeLabel, growingSeedNameLabel, canReceiveSeedNameLabel)
    ACTIONS(OnClick)
};
