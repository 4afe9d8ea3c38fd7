#pragma once

#include "server/game/Call.h"

namespace server {

// After each command: what other players have left for this one to answer or open. The counters are "friend"
// and "knight" for the hub's buttons, and one for each tab on which something waits.
void countSocialHints(Call& call);

}  // namespace server
