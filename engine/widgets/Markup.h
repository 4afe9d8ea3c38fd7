#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/TextLayout.h"

namespace engine {

// A text without its mark-up, and the colours that the mark-up gave to its parts.
struct PlainText {
    std::string text;
    std::vector<TextColour> colours;  // the first stands for offset 0
};

// "[RRGGBB]" starts a colour, "[-]" returns to the one before; any other bracket is text. Colours keep the
// alpha of `colour`, in which the text begins.
PlainText readMarkup(std::string_view text, const glm::vec4& colour);

}  // namespace engine
