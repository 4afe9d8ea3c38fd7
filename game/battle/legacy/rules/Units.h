#pragma once

#include <memory>
#include <vector>

#include "game/battle/core/BattleUnitData.h"
#include "game/masterdata/skills/SkillData.h"

// The rules of the turn-based battle that need no screen.
namespace TurnRules {

using Unit = std::shared_ptr<BattleUnitData>;
using Units = std::vector<Unit>;
using Skill = Row<SkillInformation>;

inline constexpr int allies = 0, enemies = 1;
inline constexpr int fullMP = 100;

// Skills that the battle knows by their ids.
inline constexpr int noSkill = -1;
inline constexpr int reversingSkill = 64020;
inline constexpr int skillWithoutElement = 64021;
inline constexpr int doNothing = 69997;
inline constexpr int showHint = 69998;  // with the hint's number in place of a target
inline constexpr int defend = 69999;

// Values of a skill's `target`. Other ones below 0 also mean the own side; those above 1 take the foes in the
// order of the list.
inline constexpr int onItself = -1, onOwnSide = 0, onRandomFoes = 1;

inline bool IsAlly(const BattleUnitData& unit) {
    return unit.Team == allies;
}

inline bool IsAlive(const BattleUnitData& unit) {
    return unit.hp >= 1;
}

// The ultimate of this battle is a unit's second skill.
inline bool HasUltimate(const BattleUnitData& unit) {
    return unit.SkillList.size() >= 2 && unit.SkillList[1]->ID != 0;
}

inline bool IsUltimateOf(const BattleUnitData& unit, int skillID) {
    return unit.SkillList.size() >= 2 && unit.SkillList[1]->ID == skillID;
}

inline void ClearMove(BattleUnitData& unit) {
    unit.NextSkillID = noSkill;
    unit.NextTarget.reset();
}

}  // namespace TurnRules
