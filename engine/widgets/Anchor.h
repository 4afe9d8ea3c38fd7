#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/Component.h"
#include "engine/widgets/Pivot.h"

namespace engine {

class Object;

// Keeps its object at a side of the screen or of another object.
class Anchor : public Component {
  public:
    Pivot side = Pivot::Centre;
    Ref<Object> container;  // with a widget or panel; none: the screen
    glm::vec2 offset{0, 0};
    bool runsOnlyOnce = false;  // at its first showing

    void place();

    void enabled() override;
    void lateFrame() override;

  private:
    bool wasPlaced = false;

    FIELDS(Anchor, Component, side, container, offset, runsOnlyOnce)
};

}  // namespace engine
