#pragma once

// Fills in what the lobby asks of the quests, and their commands.
void StartQuests();
