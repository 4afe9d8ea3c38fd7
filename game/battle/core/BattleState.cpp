/*
 * Finds units by actor index. Heroines have numbers of their own, 10000 and from 19999 on, while a
 * fighter's index is its place in units. The pointers returned stay owned by the state.
 */
#include "game/battle/core/BattleState.h"

namespace RBattleSystem::Data {

BattleUnit* BattleState::GetUnit(int index) const {
    BattleUnit* heroine = GetHeroineUnit(index);
    return heroine ? heroine : GetFighter(index);
}

BattleUnit* BattleState::GetHeroineUnit(int index) const {
    if (heroineUnit && heroineUnit->actorIndex == index) return heroineUnit.get();
    // Only the current wave's enemy heroine is found: in wave 1 that is 20000, and 19999 gives
    // null.
    if (enemyHeroineUnit && enemyHeroineUnit->actorIndex == index) return enemyHeroineUnit.get();
    return nullptr;
}

BattleUnit* BattleState::GetHeroineUnitByFaction(int faction) const {
    return faction == 0 ? heroineUnit.get() : enemyHeroineUnit.get();
}

BattleUnit* BattleState::GetFighter(int index) const {
    return index >= 0 && index < static_cast<int>(units.size()) ? units[index].get() : nullptr;
}

}  // namespace RBattleSystem::Data
