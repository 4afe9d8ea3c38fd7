#pragma once

// Lets the folders below open the profiles of cards.
void StartProfile();
