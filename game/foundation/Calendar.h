#pragma once

#include <string>

#include "engine/base/Date.h"

// The bounds of the day, the week (from Monday on) and the month around a moment.
namespace MiscUtilities {

engine::DateTime GetTodaysBegin(engine::DateTime now);
engine::DateTime GetTodaysEnd(engine::DateTime now);  // 23:59:59.999, as all ends
engine::DateTime GetWeekStart(engine::DateTime now);
engine::DateTime GetWeekEnd(engine::DateTime now);
engine::DateTime GetMonthStart(engine::DateTime now);
engine::DateTime GetMonthEnd(engine::DateTime now);

std::string ShowRestTime(engine::DateTime time);  // "09:05" today, else month and day as "3/7"

}  // namespace MiscUtilities
