#pragma once

// Fills in what the folders below ask of the events, and the presets of their screens.
void StartEvents();
