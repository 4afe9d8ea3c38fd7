#pragma once

// Gives the tables what they ask of battles: the numbers in skill texts, and the server's overwrite of an
// area.
void StartBattleCore();
