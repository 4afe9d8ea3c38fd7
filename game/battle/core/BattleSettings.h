#pragma once

#include "engine/base/Fields.h"

namespace RBattleSystem::Data {

// The tuning of a battle. Times are ticks of 1/60 second, positions and distances steps on the lane. Two
// names are spelt as in the configuration keys.
class BattleSettings {
  public:
    int UnitSpawnPos = 1000;
    int UnitSpawnOffset = 200;
    int HeroineUnitSpawnPos = 900;
    // A heroine stops between these distances behind the last ally and looks again after the cooldown.
    int HeroineFollowAllyFarthestDistance = 300;
    int HeroineFollowAllyNearestDistance = 100;
    int HeroineCheckFollowAllyCooldown = 6;
    int MoveDistance = 8;  // of a heroine; other units have their own
    int MoveTime = 1;
    int WaitingTimeAfterAttacking = 60;
    int KnockbackSpeed = 40;
    int WallPos = 1000;  // no one is pushed beyond it
    int MaxMP = 1000;
    int AddMPPerAction = 80;
    double AddMPPerBeDamagedRate = 0.5;
    int AddMPPerKill = 600;
    int HeroineAddMPPerAction = 40;
    int HeroinAddMPPerBeDamaged = 20;
    int HeroinAddMPPerKill = 500;
    double CheckUnitAbutFactor = 0.5;  // how close two allies stand to count as one line

    // All values from the configuration; most that are missing there become -1.
    static BattleSettings FromConfiguration();

    FIELDS(BattleSettings, void, UnitSpawnPos, UnitSpawnOffset, HeroineUnitSpawnPos,
           HeroineFollowAllyFarthestDistance, HeroineFollowAllyNearestDistance,
           HeroineCheckFollowAllyCooldown, MoveDistance, MoveTime, WaitingTimeAfterAttacking, KnockbackSpeed,
           WallPos, MaxMP, AddMPPerAction, AddMPPerBeDamagedRate, AddMPPerKill, HeroineAddMPPerAction,
           HeroinAddMPPerBeDamaged, HeroinAddMPPerKill, CheckUnitAbutFactor)
};

}  // namespace RBattleSystem::Data
