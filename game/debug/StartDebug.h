#pragma once

// Lets the lobby mark a tutorial that a developer's preview has opened, and new scenes forget it.
void StartDebug();
