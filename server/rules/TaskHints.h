#pragma once

#include "server/game/Call.h"

namespace server {

// After each command: how many rewards wait to be received. The counters are "task" for the task screen and
// "taskGroup" for all tracks, and one for each tab, track, category of tracks and pass.
void countTaskHints(Call& call);

// Adds to a reply with counters those from which phones remind their player: the seconds until a reward that
// waits is lost, for tasks of the day, of an event, of both and all others; -1 without any.
void tellTaskDeadlines(Call& call);

}  // namespace server
