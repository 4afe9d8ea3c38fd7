#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/widgets/TouchHandler.h"

namespace engine {

// Lets code elsewhere listen to the touches on an object. Each event hands over that object first.
class EventListener : public Component, public TouchHandler {
  public:
    static EventListener& of(Object* object);  // adds one if there is none

    Event<Object*> click;
    Event<Object*, bool> press;
    Event<Object*, glm::vec2> drag;
    Event<Object*> dragOver;  // another object is dragged over this one
    Event<Object*> dragOut;
    Event<Object*, Object*> drop;  // and the object that was dropped on it
    Event<Object*, bool> select;
    Event<Object*, bool> hover;

    void onClick() override { click(object()); }
    void onPress(bool isDown) override { press(object(), isDown); }
    void onDrag(glm::vec2 delta) override { drag(object(), delta); }
    void onDragOver(Object*) override { dragOver(object()); }
    void onDragOut(Object*) override { dragOut(object()); }
    void onDrop(Object* dropped) override { drop(object(), dropped); }
    void onSelect(bool isSelected) override { select(object(), isSelected); }
    void onHover(bool isOver) override { hover(object(), isOver); }

  private:
    FIELDS(EventListener, Component, click, press, drag, dragOver, dragOut, drop, select, hover)
};

}  // namespace engine
