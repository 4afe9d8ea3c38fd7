#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// An absolute web address, taken apart.
struct Url {
    std::string scheme;  // in lower case
    std::string host;
    std::string page;                                        // the address up to and including its path
    std::vector<std::pair<std::string, std::string>> query;  // names and values, decoded, in order
    std::string fragment;                                    // as it stands behind "#"
};

std::optional<Url> parseUrl(std::string_view address);

// Text as it may stand in a query or path.
std::string encodeUrlText(std::string_view text);

}  // namespace engine
