#pragma once

// Starts every folder of the game in the current runtime, the lowest first: each fills the hooks of those
// below it. No scene is loaded yet.
void StartGame();

inline constexpr auto ENTRY_SCENE = "00_Entry";
