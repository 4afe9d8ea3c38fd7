#pragma once

#include <memory>
#include <vector>

#include "game/battle/core/BattleUnit.h"

namespace RBattleSystem::Data {

// A running battle, or how it ended.
class BattleState {
  public:
    static constexpr int heroineIndex = 10000;
    static constexpr int firstEnemyHeroineIndex = 19999;  // the next wave's has the next number

    int wave = 0;
    int timeMS = -1;  // tick of the last accepted action
    std::vector<std::shared_ptr<BattleUnit>>
        units;  // by actor index: allies, then the enemies of each wave so far
    std::vector<std::shared_ptr<BattleUnit>> enemyHeroineUnits;  // one per wave so far; may be none
    std::shared_ptr<BattleUnit> heroineUnit;
    int heroineSkillIndex = 0;
    std::shared_ptr<BattleUnit> enemyHeroineUnit;  // of this wave

    // None for an unknown index.
    BattleUnit* GetUnit(int index) const;
    bool IsActiveHeroine(int index) const { return GetHeroineUnit(index) != nullptr; }
    BattleUnit* GetHeroineUnit(int index) const;
    BattleUnit* GetHeroineUnitByFaction(int faction) const;
    // As GetUnit, without the heroines.
    BattleUnit* GetFighter(int index) const;
};

}  // namespace RBattleSystem::Data
