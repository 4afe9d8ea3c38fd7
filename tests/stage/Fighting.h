#pragma once

#include <optional>

#include "game/battle/core/BattleDataCache.h"

class Visit;

namespace RBattleSystem::Client {
class BattleController;
}

// For tests that pass through a lane battle.

// Waits for the battle scene and until its battle is built.
RBattleSystem::Client::BattleController& awaitBattle(Visit& game);

// Starts a battle of practice, of which the server hears nothing. `mapData` replaces quests of the area.
RBattleSystem::Client::BattleController& practise(Visit& game, int areaID, int questID,
                                                  const std::string& mapData = "");

// The same against as many companions as the player's side has, all with so much HP.
RBattleSystem::Client::BattleController& practiseInCrowd(Visit& game, int unitsOfASide, int hp);

// Opens the sample world's repeatable quest for a player who has passed the main story, and starts a series.
void enterSeries(Visit& game, int battles);

// Fights the running battle to its end, in long frames and without ultimates, until the result screen is up.
// With an `outcome` it ends that way at once. No tutorial may be holding the battle.
void fightToResult(Visit& game, std::optional<BATTLE_RESULT> outcome = std::nullopt);

// Taps through the result screen to its end. There "End/Close" is always shown, and "Onward/Next" and
// "Onward/Lobby" where a next battle is offered.
void readResult(Visit& game);

// All of that, then closes the result screen and waits for the lobby's scene.
void fightBattle(Visit& game, std::optional<BATTLE_RESULT> outcome = std::nullopt);
