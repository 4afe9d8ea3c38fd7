// Calls by name, to actions that components list in ACTIONS.
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"

namespace engine {

class Component;
class Object;

void sendArguments(Object* object, std::string_view action, std::span<const Argument> arguments);

// Runs the action on each component of the object that has it. An action without parameters ignores the
// arguments, and it is no error if nobody listens.
template <class... Arguments>
void send(Object* object, std::string_view action, const Arguments&... arguments) {
    withArguments([&](auto list) { sendArguments(object, action, list); }, arguments...);
}

// Runs the component's action after so much game time. Hiding the object does not cancel it, destroying does.
void callLater(Component* component, std::string action, double seconds);
void cancelCall(Component* component, std::string_view action);
bool isCallPending(const Component* component, std::string_view action);

}  // namespace engine
