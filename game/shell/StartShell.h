#pragma once

// Lets the folders below switch scenes, play sounds, lock the back key and ask for the platform's account.
// Called once, when the program starts.
void StartShell();
