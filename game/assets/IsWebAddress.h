#pragma once

#include <string_view>

// Whether a text from the server or a table may be fetched: nothing else leaves the device or is read from
// it.
inline bool IsWebAddress(std::string_view address) {
    return address.starts_with("http://") || address.starts_with("https://");
}
