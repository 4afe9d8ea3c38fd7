/*
 * Finds the lobby's IAPManager; null without a lobby or with another type of service.
 */
#include "game/shop/purchase/IAPManager.h"

#include "game/lobby/LobbyMode.h"

IAPManager* IAPManager::OfLobby() {
    const LobbyMode* lobby = LobbyMode::instance();
    return lobby ? dynamic_cast<IAPManager*>(lobby->GetIAPManager()) : nullptr;
}
