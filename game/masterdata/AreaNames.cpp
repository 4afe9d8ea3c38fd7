/*
 * Has no name for any area or quest, so callers need a fallback of their own.
 */
#include "game/masterdata/AreaNames.h"

std::optional<std::string> areaName(int) {
    return std::nullopt;
}

std::optional<std::string> questName(int, int) {
    return std::nullopt;
}
