#pragma once

// Lets commands lead to the ways to an item and to a login bonus.
void AddPanelPresets();
