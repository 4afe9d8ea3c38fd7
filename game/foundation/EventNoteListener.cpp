/*
 * Passes events on to TriggerEvent while the component is enabled.
 */
#include "game/foundation/EventNoteListener.h"

void EventNoteListener::enabled() {
    EventNote::RegisterEvent(eventName, {this, &EventNoteListener::OnTriggerEvent});
}

void EventNoteListener::disabled() {
    // eventName must still be what it was in enabled(), or the registered handler stays behind.
    EventNote::RemoveEvent(eventName, {this, &EventNoteListener::OnTriggerEvent});
}

void EventNoteListener::OnTriggerEvent(const EventNote::IEventData* obj) {
    TriggerEvent(obj);
}
