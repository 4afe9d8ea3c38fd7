#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "game/battle/client/data/Observable.h"
#include "game/battle/core/BattleState.h"

namespace RBattleSystem::Client {

// A unit as the screen shows it. It follows the entries that have been played, and so lags a little behind
// the simulation.
class ObservableBattleUnitData {
  public:
    explicit ObservableBattleUnitData(std::shared_ptr<const Data::BattleUnit> unit);

    std::string id;  // of its card
    int idx = 0;
    int maxHP = 0;
    int faction = 0;
    int wave = 0;
    bool isBoss = false, isShadow = false;
    int laneIndex = -1;
    glm::vec3 offset{0};
    Observable<int> hp, mp, shield;
    Observable<bool> autoImmediately;  // it is armed: it casts its ultimate as soon as it can
    std::vector<int> buffIDs;          // those whose marks it bears

    // What the battle started from, for names and icons. The simulation fights with a copy.
    std::shared_ptr<const Data::BattleUnit> battleUnit;

    bool IsHeroine() const { return IsHeroineIndex(idx); }
    static bool IsHeroineIndex(int index) { return index >= Data::BattleState::heroineIndex - 1; }

    void TakeDamage(int damage);  // the shield takes it first
    void Heal(int amount);
    bool WouldDieOf(int damage) const;
    void DropHandlers();
};

using ShownUnit = std::shared_ptr<ObservableBattleUnitData>;

class ObservableBattleState {
  public:
    int wave = 0;
    std::vector<ShownUnit> units;  // by index
    ShownUnit heroine;             // none while she has no skills

    ShownUnit GetUnit(int actorIndex) const;
};

}  // namespace RBattleSystem::Client
