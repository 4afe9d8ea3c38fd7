/*
 * Builds the settings from the configuration tables, one key per field. Every field is assigned,
 * so the initial values in the class don't show through: without its key, MoveDistance becomes 5
 * and not 8.
 */
#include "game/battle/core/BattleSettings.h"

#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"

namespace RBattleSystem::Data {

BattleSettings BattleSettings::FromConfiguration() {
    // Keys without a fallback of their own yield -1. For MoveTime that is fatal:
    // InitializeBattleState refuses a negative one.
    const auto number = [](const char* key, int whenMissing = -1) {
        return ConfigIntData::GetConfig(key, whenMissing);
    };
    // Has no default for the fallback, so each call must name one.
    const auto rate = [](const char* key, double whenMissing) {
        return ConfigDoubleData::GetConfig(key, whenMissing);
    };
    BattleSettings settings;
    settings.UnitSpawnPos = number("btf_unitSpawnPos");
    settings.UnitSpawnOffset = number("btf_unitSpawnOffset");
    settings.HeroineUnitSpawnPos = number("btf_heroineUnitSpawnPos");
    settings.HeroineFollowAllyFarthestDistance = number("btf_heroineFollowAllyFarthestDistance", 300);
    settings.HeroineFollowAllyNearestDistance = number("btf_heroineFollowAllyNearestDistance", 100);
    settings.HeroineCheckFollowAllyCooldown = number("btf_heroineCheckFollowAllyCooldown", 6);
    settings.MoveDistance = number("btf_moveDistance", 5);
    settings.MoveTime = number("btf_moveTime");
    settings.WaitingTimeAfterAttacking = number("btf_waitingTimeAfterAttacking");
    settings.KnockbackSpeed = number("btf_knockbackSpeed");
    settings.WallPos = number("btf_wallPos");
    settings.MaxMP = number("btf_maxMP");
    settings.AddMPPerAction = number("btf_addMPPerAction");
    // A rate, unlike the heroine's whole number for the same event below, so it has to be read
    // from the table of doubles.
    settings.AddMPPerBeDamagedRate = rate("btf_addMPPerBeDamagedRate", -1);
    settings.AddMPPerKill = number("btf_addMPPerKill");
    settings.HeroineAddMPPerAction = number("btf_heroineAddMPPerAction");
    settings.HeroinAddMPPerBeDamaged = number("btf_heroinAddMPPerBeDamaged");
    settings.HeroinAddMPPerKill = number("btf_heroinAddMPPerKill");
    settings.CheckUnitAbutFactor = rate("btf_CheckUnitAbutFactor", 0.5);
    return settings;
}

}  // namespace RBattleSystem::Data
