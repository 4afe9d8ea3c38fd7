#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Handler.h"
#include "engine/motion/Moving.h"

namespace engine {

// Pulls an object to a local position, in real time: in t seconds the remaining way shrinks by
// e^(-strength * t). The object of a scroll view is scrolled there. At the target the spring removes itself
// and calls back.
class Spring : public Moving {
  public:
    // Replaces the object's running spring, whose callback is dropped.
    static Spring& begin(Object* object, const glm::vec3& target, float strength, Handler<> finished = {});
    static void halt(Object* object);  // where it is, without the callback
    static bool pulls(const Object* object);

    const glm::vec3& target() const { return goal; }

    void move() override;

  private:
    void moveTo(const glm::vec3& position);

    glm::vec3 goal{0, 0, 0};
    float strength = 0;
    Handler<> finished;
};

}  // namespace engine
