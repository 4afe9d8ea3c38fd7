#pragma once

#include "game/battle/legacy/rules/TurnBuffs.h"

// How a unit's HP, MP and shield change.
namespace TurnRules {

enum class Wound { Survived, Revived, Fallen };

// What is left of `damage` behind the shield.
double DoShield(BattleUnitData& unit, double damage);
// Negative damage heals. A unit that falls or is revived loses its MP and its buffs.
Wound DoDamage(BattleUnitData& unit, double damage);
void DoBuffDamage(BattleUnitData& unit, double damage);  // never kills
void DoCharge(BattleUnitData& unit, int mp);             // spends; a negative amount is gained

// The buff by which the unit outlasts a final blow, if one takes hold. Each of its last stands takes a draw.
BuffRow DrawLastStand(const BattleUnitData& unit, int damage, int hpBeforeHit);

enum class Affinity { Neutral, Strong, Weak };
Affinity AffinityOf(int attackerElement, int targetElement);
double ElementFactor(Affinity affinity);

}  // namespace TurnRules
