#pragma once

#include <string>

#include "game/foundation/TimePeriod.h"

// How long something is still there; empty if its end is more than a year away, which would tell nothing.
std::string RestTime(const TimePeriod& time);  // "3d", "Ended"
std::string TimeLeft(const TimePeriod& time);  // "Time left: 3d", "Ended"
