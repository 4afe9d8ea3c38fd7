/*
 * Turns pairs of hexadecimal digits into the parts of a colour, in order; with six digits the
 * fourth part keeps its 1.
 */
#include "engine/base/Colour.h"

#include <charconv>

namespace engine {

std::optional<glm::vec4> parseColour(std::string_view digits) {
    if (digits.size() != 6 && digits.size() != 8) return {};
    glm::vec4 colour(1);
    for (size_t i = 0; i < digits.size(); i += 2) {
        const char* pair = digits.data() + i;
        uint8_t part = 0;
        // Both digits must be consumed, so "1G" fails; "80" gives 128, about 0.502.
        if (std::from_chars(pair, pair + 2, part, 16).ptr != pair + 2) return {};
        colour[static_cast<int>(i / 2)] = static_cast<float>(part) / 255;
    }
    return colour;
}

}  // namespace engine
