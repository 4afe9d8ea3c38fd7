/*
 * Passes the two button actions on to the current LobbyMode; where there is none, a press does
 * nothing.
 */
#include "game/lobby/widgets/BackLobbyFlag.h"

#include "game/lobby/LobbyMode.h"

void BackLobbyFlag::BackToLobby() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->BackToLobby();
}

void BackLobbyFlag::CloseAllUI() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->ReturnToLobby();
}
