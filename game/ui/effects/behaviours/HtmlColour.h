#pragma once

#include <glm/vec4.hpp>
#include <optional>
#include <string_view>

// "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or the name of a basic colour; none for any other text.
std::optional<glm::vec4> ParseHtmlColour(std::string_view text);
