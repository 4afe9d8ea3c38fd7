#pragma once

// Creates the client state and lets the folders below ask it about the player. Called when the program
// starts, before anything registers with the event bus.
void StartUserData();
