/*
 * Keeps the handlers of each event name in one map that all functions here share; both triggers go
 * through Dispatch.
 */
#include "game/foundation/EventNote.h"

#include <map>

namespace EventNote {

namespace {

std::map<EventName, engine::Event<const IEventData*>> eventDictionary;

void Dispatch(EventName eventName, const IEventData* eventData) {
    const auto found = eventDictionary.find(eventName);
    // A name that nobody has registered ends here, and find, unlike operator[], leaves no empty
    // entry behind.
    if (found == eventDictionary.end()) return;
    const auto handlers = found->second;  // a handler may clear the dictionary
    handlers(eventData);
}

}  // namespace

void RegisterEvent(EventName eventName, const Handler& handler) {
    eventDictionary[eventName].add(handler);
}

void RemoveEvent(EventName eventName, const Handler& handler) {
    eventDictionary[eventName].remove(handler);
}

void TriggerEvent(EventName eventName) {
    // Handlers get nullptr here, so one that reads the data must allow for it.
    Dispatch(eventName, nullptr);
}

void TriggerEvent(EventName eventName, const IEventData& eventData) {
    Dispatch(eventName, &eventData);
}

void ClearAllEvent() {
    eventDictionary.clear();
}

}  // namespace EventNote
