#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string_view>

namespace engine {

struct Image;

// The size that a PNG, JPEG or SVG gives itself, without decoding it. None for anything else.
std::optional<glm::ivec2> measureImage(std::string_view bytes);

// For pictures from outside, where a few bytes may ask for gigabytes: none if it can't be measured or is
// larger.
std::optional<Image> readImageUpTo(std::string_view bytes, int longestSide);

}  // namespace engine
