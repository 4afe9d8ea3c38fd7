#pragma once

#include <string>

#include "engine/base/Date.h"

// The bounds of the day, the week (from Monday on) and the month around a moment.
namespace MiscUtilities {

engine::WallTime GetTodaysBegin(engine::WallTime now);
engine::WallTime GetTodaysEnd(engine::WallTime now);  // 23:59:59.999, as all ends
engine::WallTime GetWeekStart(engine::WallTime now);
engine::WallTime GetWeekEnd(engine::WallTime now);
engine::WallTime GetMonthStart(engine::WallTime now);
engine::WallTime GetMonthEnd(engine::WallTime now);

std::string ShowRestTime(engine::DateTime time);  // "09:05" today, else month and day as "3/7"

}  // namespace MiscUtilities
