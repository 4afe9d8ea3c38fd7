#pragma once

// Adds the presets of the commands that lead to the quest selector, the memories and the main story's map.
void AddQuestPresets();
