#pragma once

#include <string>
#include <vector>

#include "engine/base/EnumNames.h"

enum class SortOrder { NONE = 0, ASCENDING = 1, DESCENDING = 2 };  // the settings hold these numbers
ENUM_NAMES(SortOrder, NONE, ASCENDING, DESCENDING)

constexpr SortOrder Flipped(SortOrder order) {
    return order == SortOrder::ASCENDING ? SortOrder::DESCENDING : SortOrder::ASCENDING;
}

// What a kind of list offers the player. An unknown display type offers nothing.
struct SortOptions {
    std::vector<std::string> sortKeys;  // the first is used until the player has chosen one
    std::vector<std::string> filters;   // a key and a value each: "RARE_3"
    SortOrder order = SortOrder::NONE;  // until the player has chosen one

    static SortOptions Of(const std::string& displayType);
    // Lists of the same things share what the player has chosen.
    static std::string SettingsKey(const std::string& displayType);
};
