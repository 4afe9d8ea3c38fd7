/*
 * Finds actions by name in the class info of components and runs them, at once or through the
 * runtime's DelayedCalls. The action's name is also the key under which a pending call is
 * cancelled or looked up.
 */
#include "engine/scene/Messages.h"

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace engine {

namespace {

void invoke(Component& component, const Action& action, std::span<const Argument> arguments) {
    if (!action(dynamic_cast<void*>(&component), arguments))
        logError(component.description() + ": " + std::string(action.name) + " needs another argument");
}

}  // namespace

void sendArguments(Object* object, std::string_view name, std::span<const Argument> arguments) {
    if (!object) return;
    for (Component* component : object->components()) {
        // The list is a copy, so an action may add components; those that an earlier action
        // expired are skipped here.
        if (component->isExpired()) continue;
        if (const Action* action = component->classInfo().action(name))
            invoke(*component, *action, arguments);
    }
}

void callLater(Component* component, std::string name, double seconds) {
    const Action* action = component->classInfo().action(name);
    if (!action) return logError(component->description() + ": there is no action " + name);
    // The lambda holds a plain pointer, which is enough because DelayedCalls skips a call whose
    // target reads as none.
    Runtime::current().delayedCalls().add(*component, std::move(name), seconds,
                                          [=] { invoke(*component, *action, {}); });
}

void cancelCall(Component* component, std::string_view action) {
    Runtime::current().delayedCalls().cancel(*component, action);
}

bool isCallPending(const Component* component, std::string_view action) {
    return Runtime::current().delayedCalls().isPending(*component, action);
}

}  // namespace engine
