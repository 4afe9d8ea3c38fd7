#pragma once

#include "game/net/ServerAPI.h"

// How the server hears of an episode that the player watches: as a battle that is entered and won at once.
// The player may be preparing or fighting a battle of their own meanwhile, so these leave BattleDataCache
// alone. Both share the gate of all gated commands, and give false while it is taken.
namespace ServerAPI {

bool EnterEpisode(int episodeID, callback_sro cb);  // EnterBattleResult
bool ExitEpisode(int episodeID, callback_sro cb);   // ExitBattleResult

}  // namespace ServerAPI
