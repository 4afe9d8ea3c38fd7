#pragma once

#include "server/game/Call.h"

namespace server {

// Gives the sender what every player starts with: see world/server/NewPlayer.json.
void equipNewPlayer(Call& call);

}  // namespace server
