#pragma once

#include <string>
#include <string_view>

namespace engine {

// The headings, paragraphs and list items of a web page as plain text, with an empty line between two.
std::string pageText(std::string_view html);

}  // namespace engine
