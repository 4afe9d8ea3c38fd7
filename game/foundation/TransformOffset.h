#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Fields.h"

// What a row adds to an object's place, size and angles (in degrees).
class TransformOffset {
  public:
    glm::vec3 localPosition{0};
    glm::vec3 localScale{0};
    glm::vec3 localRotate{0};
    FIELDS(TransformOffset, void, localPosition, localScale, localRotate)
};
