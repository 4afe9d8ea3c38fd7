#pragma once

// Gives the folders below what they ask of the lobby.
void StartLobby();
