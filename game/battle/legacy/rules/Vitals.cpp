/*
 * Works out what damage, healing and MP costs leave of a unit, and how elements scale a blow.
 * DoDamage and DoBuffDamage both go through hpAfter, where the shield absorbs its part before HP
 * is touched. HP and MP are written to the unit, while shield points are stacks of a buff kept by
 * BuffManager.
 */
#include "game/battle/legacy/rules/Vitals.h"

#include <algorithm>

#include "game/battle/core/BuffManager.h"
#include "game/battle/core/LaneMath.h"
#include "game/foundation/BattleFormula.h"

namespace TurnRules {

namespace {

// Returns the new HP without storing it, yet uses up shield stacks on the way, so it may run only
// once per hit.
int hpAfter(BattleUnitData& unit, double damage) {
    return LaneMath::Difference(unit.hp, BattleFormula::ToInt(DoShield(unit, damage)));
}

}  // namespace

double DoShield(BattleUnitData& unit, double damage) {
    const int points = StacksOf(unit, shieldBuff);
    // Healing arrives as negative damage and must pass the shield untouched.
    if (damage <= 0 || points == 0) return damage;
    BuffManager::GetInstance().RemoveBuffStack(unit.OwnerID(), shieldBuff, engine::cut(damage));
    // A shield of 30 turns damage of 50 into 20, and damage of 12 into 0.
    return std::max(damage - points, 0.0);
}

Wound DoDamage(BattleUnitData& unit, double damage) {
    if (const int hp = hpAfter(unit, damage); hp >= 1) {
        // The cap matters for healing, which could otherwise lift HP above the maximum.
        unit.hp = std::min<int>(hp, unit.maxHp);
        return Wound::Survived;
    }
    // The list is fetched before the buffs are removed below, since the revival's HP share is read
    // from it. A share of 0.3 with 1000 maximum HP brings the unit back with 300.
    const Rows<BuffInformation> buffs = BuffsOf(unit);
    const auto revival = std::ranges::find_if(buffs, IsRevival, &BuffInformation::id);
    const bool rises = revival != buffs.end();
    unit.hp = rises ? engine::cut((*revival)->hp * unit.maxHp) : 0;
    unit.mp = 0;
    BuffManager::GetInstance().RemoveBuff(unit.OwnerID());
    return rises ? Wound::Revived : Wound::Fallen;
}

void DoBuffDamage(BattleUnitData& unit, double damage) {
    unit.hp = std::min<int>(std::max(hpAfter(unit, damage), 1), unit.maxHp);
}

void DoCharge(BattleUnitData& unit, int mp) {
    // Gaining 20 at 90 MP would make 110 and is held at 100; spending more than there is ends at
    // 0.
    unit.mp = std::clamp(LaneMath::Difference(unit.mp, mp), 0, fullMP);
}

BuffRow DrawLastStand(const BattleUnitData& unit, int damage, int hpBeforeHit) {
    // A hit that leaves HP is no final blow, and a unit that had less than 2 HP before it gets no
    // last stand.
    if (damage < unit.hp || hpBeforeHit < 2) return nullptr;
    for (const BuffRow& buff : BuffsOf(unit))
        if (IsLastStand(buff->id) && buff->condHP >= BattleFormula::RandomRange_float(0, 1)) return buff;
    return nullptr;
}

// Each of the first three elements beats the next one; the others stand aside.
Affinity AffinityOf(int attackerElement, int targetElement) {
    const auto isInCircle = [](int element) { return element >= 0 && element <= 2; };
    if (!isInCircle(attackerElement) || !isInCircle(targetElement) || attackerElement == targetElement)
        return Affinity::Neutral;
    // The remainder closes the circle: 0 beats 1, 1 beats 2, and 2 beats 0.
    return (attackerElement + 1) % 3 == targetElement ? Affinity::Strong : Affinity::Weak;
}

double ElementFactor(Affinity affinity) {
    return affinity == Affinity::Strong ? 1.25 : affinity == Affinity::Weak ? 0.75 : 1;
}

}  // namespace TurnRules
