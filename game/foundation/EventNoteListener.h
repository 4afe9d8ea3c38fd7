#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/EventNote.h"

// Wires an event of the bus to actions that a screen template names.
class EventNoteListener : public engine::Component {
  public:
    EventNote::EventName eventName = EventNote::EventName::UpdateLocalTotalCardBp;
    engine::Event<const EventNote::IEventData*> TriggerEvent;

    void enabled() override;
    void disabled() override;

  private:
    void OnTriggerEvent(const EventNote::IEventData* obj);

    FIELDS(EventNoteListener, engine::Component, eventName, TriggerEvent)
};
