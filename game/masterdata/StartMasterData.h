#pragma once

// Lets the foundation ask this folder for captions and tables. Called once, when the program starts.
void StartMasterData();
