#pragma once

#include <glm/vec2.hpp>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// Gives an object one handler for a kind of touch, in place of all that it had. Handlers get that object
// first.
namespace UIEventNotifyHelper {

template <class... More>
using Action = engine::Handler<engine::Object*, More...>;

void RegistUIButton(engine::Object* object, Action<> action);
void RegistUIButton(const engine::Component* component, Action<> action);
void RegistOnPress(engine::Object* object, Action<bool> action);
void RegistOnDrag(engine::Object* object, Action<glm::vec2> action);
void RegistOnDragOver(engine::Object* object, Action<> action);
void RegistOnDragOut(engine::Object* object, Action<> action);
void RegistOnDrop(engine::Object* object, Action<engine::Object*> action);
void RegistOnSelect(engine::Object* object, Action<bool> action);
void RegistOnHover(engine::Object* object, Action<bool> action);

// Clears all but drag and drag out.
void UnRegistUIButton(engine::Object* object);
void UnRegistUIButton(const engine::Component* component);

}  // namespace UIEventNotifyHelper
