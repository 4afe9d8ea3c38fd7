/*
 * Goes through a text once, copies its letters and notes where in the plain text each colour
 * begins.
 */
#include "engine/widgets/Markup.h"

#include <charconv>
#include <optional>

namespace engine {

namespace {

constexpr size_t COLOUR_TAG = 8;  // "[RRGGBB]"

std::optional<glm::vec3> colourAt(std::string_view text) {
    if (text.size() < COLOUR_TAG || text[COLOUR_TAG - 1] != ']') return {};
    uint32_t value = 0;
    const char* end = text.data() + COLOUR_TAG - 1;
    auto [read, error] = std::from_chars(text.data() + 1, end, value, 16);
    // Reading stops at the first byte that is no hexadecimal digit, so it must have come to the
    // bracket.
    if (error != std::errc() || read != end) return {};
    return glm::vec3(value >> 16, value >> 8 & 255, value & 255) / 255.0f;
}

}  // namespace

PlainText readMarkup(std::string_view text, const glm::vec4& colour) {
    PlainText plain{"", {{0, colour}}};
    plain.text.reserve(text.size());
    std::vector<glm::vec4> open{colour};
    // Offsets count in the plain text: "a[FF0000]b[-]c" becomes "abc" with colours from 0, 1 and
    // 2.
    const auto use = [&] { plain.colours.push_back({plain.text.size(), open.back()}); };

    for (size_t i = 0; i < text.size();) {
        const std::string_view rest = text.substr(i);
        if (rest.front() != '[') {
            const size_t bracket = std::min(rest.find('['), rest.size());
            plain.text += rest.substr(0, bracket);
            i += bracket;
        } else if (rest.starts_with("[-]")) {
            // The first colour is never taken away, so a surplus "[-]" just starts it again.
            if (open.size() > 1) open.pop_back();
            use();
            i += 3;
        } else if (auto found = colourAt(rest)) {
            open.emplace_back(*found, colour.a);
            use();
            i += COLOUR_TAG;
        } else {
            // Takes the bracket alone, as a tag may begin right behind it.
            plain.text += '[';
            ++i;
        }
    }
    return plain;
}

}  // namespace engine
