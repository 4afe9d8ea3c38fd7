#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Number.h"
#include "engine/base/Value.h"

// Texts are UTF-8; case changes touch A to Z only, whatever the device's region.
namespace engine {

// Fills "{n}" and "{n:pattern}" in one pass, so that a player's name "{1}" stays text. A missing argument
// gives "", a broken placeholder stays as it is.
std::string composeFrom(std::string_view format, std::span<const Value> arguments,
                        std::span<const std::string> dayNames = {});

template <class... Arguments>
std::string compose(std::string_view format, const Arguments&... arguments) {
    const Value values[] = {Value(arguments)..., Value()};
    return composeFrom(format, std::span(values, sizeof...(arguments)));
}

// Lengths and limits of names and messages count 16-bit units: most letters one, emoji two.
size_t utf16Length(std::string_view text);
std::u16string toUtf16(std::string_view text);
std::string_view utf16Prefix(std::string_view text, size_t most);  // never cuts a letter in two

std::string toLowerAscii(std::string_view text);

std::vector<std::string> split(std::string_view text,
                               std::string_view separator);  // "a,,b" has three parts, "" one
std::string join(std::span<const std::string> parts, std::string_view separator);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view by);
std::string_view trim(std::string_view text);  // spaces, tabs and line breaks at both ends

}  // namespace engine
