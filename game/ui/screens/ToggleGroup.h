#pragma once

#include "engine/base/EnumNames.h"

// The radio groups that panels give to their tabs.
enum class TOGGLE_GROUP { UI_ROOT = 10, UI_Library = 11 };
ENUM_NAMES(TOGGLE_GROUP, UI_ROOT, UI_Library)
