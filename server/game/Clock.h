// The server's time, which tests can set, and its calendar: days begin at midnight of the configured zone.
#pragma once

#include "engine/base/Date.h"
#include "game/foundation/EndTimeType.h"

namespace server {

engine::DateTime now();
void setNow(engine::DateTime date);  // it runs on from there, unless it stands
void pass(engine::TimeSpan time);    // from now on it stands between such steps

int64_t unixMilliseconds(engine::DateTime date);
std::string dateText(engine::DateTime date);  // for records that hold their dates as text

engine::WallTime inServerZone(engine::DateTime date);
// Whether two moments lie in one day, week (from Monday) or month. Without a period they always do.
bool isSamePeriod(engine::DateTime a, engine::DateTime b, EndTimeType period);
engine::TimeSpan restOfDay(engine::DateTime date);
engine::TimeSpan restOfWeek(engine::DateTime date);

}  // namespace server
