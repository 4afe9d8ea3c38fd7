#pragma once

#include "engine/base/Handler.h"
#include "game/foundation/FarmingSlotStatus.h"

// Lets code that owns data tell screens that something changed, without knowing them. Handlers run at once,
// in the order in which they were registered; one that throws ends the round, and the exception reaches the
// code that triggered it.
namespace EventNote {

enum class EventName {
    UpdateLocalTotalCardBp = 0,
    UpdateUserData = 1,
    UpdateItem = 2,
    UpdateCard = 3,
    UpdateExpedition = 4,
    UpdateFarming = 5,
    UpdateFarmingCraftingRecipe = 6,
    UpdateFarmingCraftingLogs = 7,
    UpdateTask = 8,
    UIFarmingSlotStatusUpdate = 9,
    ProcessUpdateUserDataFinish = 10,
    Tutorial_BattleModifyUnitMP = 11
};
ENUM_NAMES(EventName, UpdateLocalTotalCardBp, UpdateUserData, UpdateItem, UpdateCard, UpdateExpedition,
           UpdateFarming, UpdateFarmingCraftingRecipe, UpdateFarmingCraftingLogs, UpdateTask,
           UIFarmingSlotStatusUpdate, ProcessUpdateUserDataFinish, Tutorial_BattleModifyUnitMP)

// What an event carries; its class goes with the event's name.
struct IEventData {
    virtual ~IEventData() = default;
};

// nullptr where an event carries nothing
using Handler = engine::Handler<const IEventData*>;

// A handler registered twice runs twice. Removing takes the last equal one.
void RegisterEvent(EventName eventName, const Handler& handler);
void RemoveEvent(EventName eventName, const Handler& handler);
void TriggerEvent(EventName eventName);
void TriggerEvent(EventName eventName, const IEventData& eventData);
void ClearAllEvent();

struct UpdateLocalTotalCardBpEventData : IEventData {
    UpdateLocalTotalCardBpEventData(int originBp, int newBp) : originBp(originBp), newBp(newBp) {}
    int originBp;
    int newBp;
};

struct UpdateUserDataEventData : IEventData {};
struct UpdateItemEventData : IEventData {};
struct UpdateCardEventData : IEventData {};
struct UpdateFarmingEventData : IEventData {};
struct UpdateFarmingCraftingRecipeEventData : IEventData {};
struct UpdateFarmingCraftingLogsEventData : IEventData {};
struct UpdateTaskEventData : IEventData {};

struct UIFarmingSlotStatusUpdateEventData : IEventData {
    UIFarmingSlotStatusUpdateEventData(int slotID, FarmingSlotStatus originStatus,
                                       FarmingSlotStatus newStatus)
        : slotID(slotID),
          originStatus(originStatus),
          newStatus(newStatus) {}
    int slotID;
    FarmingSlotStatus originStatus;
    FarmingSlotStatus newStatus;
};

struct Tutorial_BattleModifyUnitMPEventData : IEventData {
    Tutorial_BattleModifyUnitMPEventData(int actorIndex, int value) : actorIndex(actorIndex), value(value) {}
    int actorIndex;
    int value;
};

}  // namespace EventNote
