#pragma once

#include <glm/vec2.hpp>

#include "engine/base/Fields.h"

namespace engine {

class Object;

// What a component is told of touches on its object, which needs a BoxCollider for that. All events of a
// touch go to the object that was pressed; nothing is passed on to the objects above. touches() knows more
// about the touch.
class TouchHandler {
  public:
    virtual ~TouchHandler() = default;

    virtual void onPress(bool /*isDown*/) {}
    virtual void onClick() {}                        // after onPress(false)
    virtual void onDrag(glm::vec2 /*delta*/) {}      // in pixels
    virtual void onDragOver(Object* /*dragged*/) {}  // another object is held over this one …
    virtual void onDragOut(Object* /*dragged*/) {}   // … or no longer
    virtual void onDrop(Object* /*dropped*/) {}
    virtual void onSelect(bool /*isSelected*/) {}  // the object that was pressed last
    virtual void onHover(bool /*isOver*/) {}       // by the mouse
    virtual void onScroll(float /*turns*/) {}      // of the mouse wheel, up is positive

  private:
    INTERFACE(TouchHandler)
};

}  // namespace engine
