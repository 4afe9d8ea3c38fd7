/*
 * Turns a colour's name or its hex digits into a colour. A name is first swapped for the digits in
 * a table, so both ways end in engine::parseColour, which gets them without the "#".
 */
#include "game/ui/effects/behaviours/HtmlColour.h"

#include <string>
#include <utility>

#include "engine/base/Colour.h"
#include "engine/base/Text.h"

namespace {

constexpr std::pair<std::string_view, std::string_view> NAMED[] = {
    {"black", "000000"},   {"silver", "C0C0C0"},  {"gray", "808080"},  {"grey", "808080"},
    {"white", "FFFFFF"},   {"maroon", "800000"},  {"red", "FF0000"},   {"purple", "800080"},
    {"fuchsia", "FF00FF"}, {"magenta", "FF00FF"}, {"green", "008000"}, {"lime", "00FF00"},
    {"olive", "808000"},   {"yellow", "FFFF00"},  {"navy", "000080"},  {"blue", "0000FF"},
    {"teal", "008080"},    {"aqua", "00FFFF"},    {"cyan", "00FFFF"},  {"orange", "FFA500"}};

}  // namespace

std::optional<glm::vec4> ParseHtmlColour(std::string_view text) {
    // Without a "#" only names count, in capitals or not: "Red" is found, but "FF0000" gives none.
    if (!text.starts_with('#')) {
        for (const auto& [name, digits] : NAMED)
            if (name == engine::toLowerAscii(text)) return engine::parseColour(digits);
        return std::nullopt;
    }
    text.remove_prefix(1);
    std::string digits;
    // Up to four digits are each doubled, so "#F80" becomes "FF8800"; longer texts go on
    // unchanged.
    for (const char digit : text) digits.append(text.size() <= 4 ? 2 : 1, digit);
    return engine::parseColour(digits);
}
