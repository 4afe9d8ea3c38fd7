/*
 * Swaps the music: started() plays the race's, and CloseHandle() has the lobby, if any, replay its
 * own.
 */
#include "game/events/fair/race/CasinoCloseCallback.h"

#include "game/lobby/LobbyMode.h"
#include "game/shell/sound/MusicManager.h"

void CasinoCloseCallback::started() {
    MusicManager::play("race_pre", 0.2f, 0.2f);
}

void CasinoCloseCallback::CloseHandle() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->ReplayBGM();
}
