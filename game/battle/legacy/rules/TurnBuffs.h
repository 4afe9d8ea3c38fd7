#pragma once

#include "game/battle/legacy/rules/Units.h"
#include "game/masterdata/skills/BuffData.h"

// What buffs mean in the turn-based battle. A buff without a row has no effect.
namespace TurnRules {

using BuffRow = Row<BuffInformation>;
using DepartureCondition = BuffInformation::DepartureCondition;

inline constexpr int sealBuff = 88000;   // of the ultimate
inline constexpr int sleepBuff = 88011;  // ends with the first hit
inline constexpr int tauntBuff = 89901;
inline constexpr int defenceBuff = 89902;
inline constexpr int shieldBuff = 89904;  // its stacks are its points

inline bool IsConfusion(int buffID) {
    return buffID == 88002 || buffID == 88014;
}

inline bool IsLastStand(int buffID) {
    return buffID >= 89956 && buffID <= 89965;
}

inline bool IsRevival(int buffID) {
    return buffID >= 89966 && buffID <= 89980;
}

// The unit's own buffs, then the global ones.
Rows<BuffInformation> BuffsOf(const BattleUnitData& unit);
BuffRow FindBuff(const BattleUnitData& unit, int buffID);
int StacksOf(const BattleUnitData& unit, int buffID);

void GiveBuff(const BattleUnitData& owner, const BattleUnitData& giver, const BuffInformation& buff);
bool Resists(const BattleUnitData& unit, int buffID);

// The first buff that keeps the unit from acting now. Each one that only may takes a draw when it is reached.
BuffRow DrawHoldingBuff(const BattleUnitData& unit);

// The stacks that a buff loses in reply to an event; 0 if it doesn't react. `skillID` counts under the
// condition `Skill`: a skill that the carrier has used or, negated, one that has hit it.
inline constexpr int noSkillInList = -99999999;
int StacksLost(const BuffInformation& buff, DepartureCondition condition, int skillID);

}  // namespace TurnRules
