/*
 * Keeps the figures that the screen shows for a unit. The constructor copies them once from the
 * battle unit; from then on damage and healing pass through the observables, whose handlers update
 * the display.
 */
#include "game/battle/client/data/ObservableBattleState.h"

#include <algorithm>

#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/core/LaneMath.h"

namespace RBattleSystem::Client {

ObservableBattleUnitData::ObservableBattleUnitData(std::shared_ptr<const Data::BattleUnit> unit)
    : id(Data::MasterDataAdapter::GetFigureID(*unit)),
      maxHP(unit->MaxHP()),
      faction(unit->Faction()),
      isBoss(unit->IsBoss()),
      isShadow(unit->IsShadow()),
      laneIndex(unit->LaneIndex()),
      offset(0, 0, unit->data ? unit->data->z : 0),
      battleUnit(unit) {
    hp.SetValue(unit->HP());
    mp.SetValue(unit->MP());
    shield.SetValue(unit->Shield());
}

// Foretells TakeDamage without changing anything. With 30 HP and a shield of 20, damage of 50 is
// deadly and 49 is not.
bool ObservableBattleUnitData::WouldDieOf(int damage) const {
    return damage - std::max(shield.Value(), 0) >= hp.Value();
}

void ObservableBattleUnitData::TakeDamage(int damage) {
    // A shield of 20 against 50 damage absorbs 20 and leaves 30 for the HP. The shield is set
    // first, so its handlers still see the old HP.
    const int absorbed = shield.Value() > 0 ? std::min(damage, shield.Value()) : 0;
    shield.SetValue(shield.Value() - absorbed);
    hp.SetValue(std::max(LaneMath::Difference(hp.Value(), damage - absorbed), 0));
}

void ObservableBattleUnitData::Heal(int amount) {
    hp.SetValue(std::min(LaneMath::Sum(hp.Value(), amount), maxHP));
}

void ObservableBattleUnitData::DropHandlers() {
    // The list takes the int observables; autoImmediately holds a bool, a different type, and is
    // cleared on its own.
    for (Observable<int>* value : {&hp, &mp, &shield}) value->DropHandlers();
    autoImmediately.DropHandlers();
}

ShownUnit ObservableBattleState::GetUnit(int actorIndex) const {
    if (actorIndex == Data::BattleState::heroineIndex) return heroine;
    return actorIndex >= 0 && actorIndex < std::ssize(units) ? units[actorIndex] : nullptr;
}

}  // namespace RBattleSystem::Client
