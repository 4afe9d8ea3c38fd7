#pragma once

#include <glm/vec4.hpp>
#include <optional>
#include <string_view>

namespace engine {

// "RRGGBB" or "RRGGBBAA"; parts from 0 to 1. None for any other text.
std::optional<glm::vec4> parseColour(std::string_view digits);

}  // namespace engine
