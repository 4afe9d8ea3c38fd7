#pragma once

// Gives the lane battle and the guild's screens what they ask of the turn-based battle.
void StartTurnBattle();
