#pragma once

#include "game/ui/screens/UIPopUp_.h"

// For what can't go on because the device has no room, or lets nobody write: tells the player so. `again`
// runs when they want to try again.
void OpenNoRoomDialog(UIPopUp_::Action again);
