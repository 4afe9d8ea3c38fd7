#pragma once

#include "server/game/Call.h"

namespace server {

// After each command: how many rewards wait to be received. The counters are "task" for the task screen and
// "taskGroup" for all tracks, and one for each tab, track, category of tracks and pass.
void countTaskHints(Call& call);

}  // namespace server
