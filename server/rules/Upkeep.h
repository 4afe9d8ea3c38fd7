#pragma once

#include "server/game/Call.h"

namespace server {

// Before each command of a player: does what time has done since the last one.
void keepUp(Call& call);

}  // namespace server
