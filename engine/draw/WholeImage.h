#pragma once

#include <string_view>

namespace engine {

// Whether a PNG, JPEG or SVG reaches its end within its bytes. The libraries that decode pictures must not
// see any other: some go on reading behind the last byte for ever.
bool isWholeImage(std::string_view bytes);

}  // namespace engine
