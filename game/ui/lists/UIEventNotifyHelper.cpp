/*
 * Swaps the handlers of an object's EventListener. Each registering function picks one event and
 * hands it to Replace, so registering again for the same event leaves the last handler, while
 * those for other events stay.
 */
#include "game/ui/lists/UIEventNotifyHelper.h"

#include "engine/scene/Object.h"
#include "engine/widgets/EventListener.h"

namespace UIEventNotifyHelper {

using engine::EventListener;
using engine::Object;

namespace {

// Clearing first is what keeps a repeated registration, such as a list set up twice, from running
// its handler twice. It also drops handlers that other code has added to the event.
template <class... Args>
void Replace(engine::Event<Args...>& event, engine::Handler<Args...> action) {
    event.clear();
    event.add(std::move(action));
}

}  // namespace

void RegistUIButton(Object* object, Action<> action) {
    Replace(EventListener::of(object).click, std::move(action));
}
// The handler gets the component's object, not the component, and has to look the component up if
// it needs it.
void RegistUIButton(const engine::Component* component, Action<> action) {
    RegistUIButton(component->object(), std::move(action));
}
void RegistOnPress(Object* object, Action<bool> action) {
    Replace(EventListener::of(object).press, std::move(action));
}
void RegistOnDrag(Object* object, Action<glm::vec2> action) {
    Replace(EventListener::of(object).drag, std::move(action));
}
void RegistOnDragOver(Object* object, Action<> action) {
    Replace(EventListener::of(object).dragOver, std::move(action));
}
void RegistOnDragOut(Object* object, Action<> action) {
    Replace(EventListener::of(object).dragOut, std::move(action));
}
void RegistOnDrop(Object* object, Action<Object*> action) {
    Replace(EventListener::of(object).drop, std::move(action));
}
void RegistOnSelect(Object* object, Action<bool> action) {
    Replace(EventListener::of(object).select, std::move(action));
}
void RegistOnHover(Object* object, Action<bool> action) {
    Replace(EventListener::of(object).hover, std::move(action));
}

void UnRegistUIButton(Object* object) {
    auto* listener = object->get<EventListener>();
    // Without a listener there is nothing to clear.
    if (!listener) return;
    listener->click.clear();
    listener->dragOver.clear();
    listener->drop.clear();
    listener->press.clear();
    listener->select.clear();
    listener->hover.clear();
}

void UnRegistUIButton(const engine::Component* component) {
    UnRegistUIButton(component->object());
}

}  // namespace UIEventNotifyHelper
