// The rules of countdowns: when they end and how they word the time that is left.
#pragma once

#include <string>

#include "engine/base/Date.h"
#include "game/foundation/EndTimeType.h"

// The next midnight, Monday or first of a month in a zone so many hours from UTC.
engine::DateTime NextReset(EndTimeType type, engine::DateTime now, int timeZone);

// The two largest units in the player's language; a second one that is 0 is left out.
std::string RestTimeCaption(engine::TimeSpan rest);

// The short form on a refresh button: "1d 02h", "3h 05m" or "0m 45s".
std::string CoolDownText(engine::TimeSpan rest);
