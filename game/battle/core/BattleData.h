#pragma once

#include <memory>
#include <vector>

#include "game/battle/core/BattleSettings.h"
#include "game/battle/core/BattleUnit.h"

namespace RBattleSystem::Data {

// What one battle starts from. The simulation works on copies of the units.
class BattleData {
  public:
    static constexpr int surviveTurns = 5;  // the only win condition that time alone fulfils

    int winType = 0;
    int timeLimit = 0;   // ticks per wave
    int randomSeed = 0;  // for the caller, who seeds the battle's random numbers
    std::vector<std::shared_ptr<BattleUnit>> units;
    std::shared_ptr<BattleUnit> heroineUnit;
    int heroineSkillIndex = 0;                                          // -1: none chosen
    std::vector<std::vector<std::shared_ptr<BattleUnit>>> enemyGroups;  // one per wave
    std::vector<std::shared_ptr<BattleUnit>> enemyHeroineUnits;         // by wave; entries may be none
    BattleSettings settings;
};

}  // namespace RBattleSystem::Data
