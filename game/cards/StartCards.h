#pragma once

// Fills in what the folders below ask of this one.
void StartCards();
