#pragma once

#include "engine/base/Fields.h"

// How lists and maps show the entry of an area or a quest.
enum class DisplayRule { DEFAULT = 0, FORCE_ENABLE = 1, FORCE_DISABLE = 2, SKIP_PREREQUISITE = 3 };
ENUM_NAMES(DisplayRule, DEFAULT, FORCE_ENABLE, FORCE_DISABLE, SKIP_PREREQUISITE)
