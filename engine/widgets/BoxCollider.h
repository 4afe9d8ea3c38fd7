#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/Rect.h"

namespace engine {

// The area of an object that reacts to touches. Without a size of its own it covers the object's widget or
// panel.
class BoxCollider : public Component {
  public:
    glm::vec3 centre{0, 0, 0};
    glm::vec3 size{0, 0, 0};

    Rect area() const;  // in the object's space

    static const std::vector<BoxCollider*>& active();

    void enabled() override;
    void disabled() override;

  private:
    size_t place = 0;  // in the list of active ones

    FIELDS(BoxCollider, Component, centre, size)
};

}  // namespace engine
