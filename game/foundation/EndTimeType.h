#pragma once

#include "engine/base/Fields.h"

// The period after which a count or a hint starts again.
enum class EndTimeType { None = -1, NextDay = 0, NextWeek = 1, NextMonth = 2 };
ENUM_NAMES(EndTimeType, None, NextDay, NextWeek, NextMonth)
