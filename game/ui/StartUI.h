#pragma once

// Lets the folders below open screens, dialogs and the overlay. Called once, when the program starts.
void StartUI();
