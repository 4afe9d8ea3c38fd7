#pragma once

#include "game/battle/legacy/rules/TurnBuffs.h"

namespace TurnRules {

struct Targets {
    Units units;    // in the order in which they are attacked
    BuffRow taunt;  // of the one unit, if it has drawn the attack upon itself
};

// Whom a skill hits. `standing` are the living units on the field, in the order of the battle's list;
// `forced` takes the place of the actor's own choice. Follow-ups and counters can be neither confused nor
// taunted.
Targets DrawTargets(const Unit& actor, const SkillInformation& skill, const Units& standing,
                    const Unit& forced, bool isCounter);

// Whether the unit is of the side that a skill aims at which is not for its user alone.
bool IsAimedAt(const BattleUnitData& unit, const BattleUnitData& actor, const SkillInformation& skill);

}  // namespace TurnRules
