#pragma once

#include "game/battle/legacy/rules/Units.h"

class BattleMapInformation;

// Who acts when, with which skill, and when the turns are over.
namespace TurnRules {

void SortByAgility(Units& units, bool slowestFirst);

// The order of a turn's actions: those of `sorted` whose skill is quick come first, the quickest before all.
Units InOrderOfAction(const Units& sorted);

// Whether a passive or memory skill fires in this turn of a unit's stay on the field, counted from 1.
bool IsDue(const SkillInformation& skill, int stayTurn);

// The last of a unit's passive skills is the only one that fires; none without any.
Skill PassiveSkillOf(const BattleUnitData& unit);

// What the computer lets a unit do. Both throw for a unit without skills.
int ComputersChoice(const BattleUnitData& unit, bool canCastUltimate);

// What becomes of a unit's move when its place has come: the chosen skill, which is to be paid for, or a
// fallback.
struct Move {
    Skill skill;
    bool isChosen = false;
    bool isUltimate = false;
};
Move ConfirmMove(const BattleUnitData& unit, bool canCastUltimate);

bool AreWinConditionsMet(const BattleMapInformation& map, int turn, bool enemiesAreDead, bool alliesAreDead);
bool IsOutOfTurns(const BattleMapInformation& map, int turn);  // a negative limit is none

}  // namespace TurnRules
