#pragma once

#include <glm/vec2.hpp>

#include "engine/base/EnumNames.h"

namespace engine {

// The point of a rectangle that lies on its object's position.
enum class Pivot { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
ENUM_NAMES(Pivot, TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight)

// From (0, 0), the bottom left corner, to (1, 1).
inline glm::vec2 partOf(Pivot pivot) {
    int place = static_cast<int>(pivot);
    return {static_cast<float>(place % 3) * 0.5f, 1 - static_cast<float>(place / 3) * 0.5f};
}

}  // namespace engine
