#pragma once

// Fills in what the folders below ask of the teams.
void StartTeams();
