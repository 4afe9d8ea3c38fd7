#pragma once

#include <algorithm>
#include <climits>
#include <cstdint>
#include <string_view>

namespace engine {

// A number in the bytes of a packed picture: the highest byte first; 0 behind the end.
inline int numberAt(std::string_view bytes, size_t at, size_t length) {
    if (at + length > bytes.size()) return 0;
    int64_t number = 0;
    for (const unsigned char byte : bytes.substr(at, length)) number = number << 8 | byte;
    return static_cast<int>(std::min<int64_t>(number, INT_MAX));
}

}  // namespace engine
