/*
 * Numbers the events of a lane battle, from movement and attacks to the end of a wave and the
 * result. The values run from 1 to 25, so 0 is no action.
 */
#pragma once

#include "engine/base/Fields.h"

namespace RBattleSystem::Data {

// What can happen in a lane battle. The numbers stand in recorded battles.
enum class BattleActionType {
    // Changing a number would give existing records another meaning, so a new action needs an
    // unused one.
    StartMoving = 1,
    EndMoving = 2,
    StartAttacking = 3,
    SkillEffectLaunch = 4,
    EndAttacking = 5,
    EndWaiting = 6,
    UltimateSkill = 7,
    DealAtkDamage = 8,
    Healing = 9,
    AddBuff = 10,
    BuffTick = 11,
    BuffEnd = 12,
    StartKnockback = 13,
    Knockbacking = 14,
    UnitTeleport = 15,
    UnitStartSkillMove = 16,
    UnitSkillMoving = 17,
    UnitEndSkillMove = 18,
    AOEStart = 19,
    AOETick = 20,
    AOEEnd = 21,
    AddShield = 22,
    NextWave = 23,
    TimeUp = 24,
    BattleResult = 25
};
// This list is separate from the enum, so a new action must be added in both places.
ENUM_NAMES(BattleActionType, StartMoving, EndMoving, StartAttacking, SkillEffectLaunch, EndAttacking,
           EndWaiting, UltimateSkill, DealAtkDamage, Healing, AddBuff, BuffTick, BuffEnd, StartKnockback,
           Knockbacking, UnitTeleport, UnitStartSkillMove, UnitSkillMoving, UnitEndSkillMove, AOEStart,
           AOETick, AOEEnd, AddShield, NextWave, TimeUp, BattleResult)

}  // namespace RBattleSystem::Data
