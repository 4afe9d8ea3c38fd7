#pragma once

#include "engine/base/Fields.h"

// A member's position in a guild; a smaller number is a higher rank.
enum class KnightPosition {
    Undefined = 0,
    President = 1,
    VicePresident = 2,
    Member1 = 3,
    Member2 = 4,
    Member3 = 5
};
ENUM_NAMES(KnightPosition, Undefined, President, VicePresident, Member1, Member2, Member3)
