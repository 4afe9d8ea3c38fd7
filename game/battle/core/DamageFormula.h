#pragma once

#include <string>

#include "game/battle/core/BattleUnitData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/skills/SkillEffectData.h"

// The maths of both kinds of battle. A battle must give the same result on every device: the order of
// operations and the places where values are narrowed to single precision are part of the rules, and so are
// the random draws (one for every Damage and every GetCriticalRate, none elsewhere).
namespace BattleFormula {

// Factors from the configuration.
double damageP();
double skillFactor();
double healFactor();
double healLevelFactor();
double skillLevelFactor();
double pvp_damageRate();
double pvp_healRate();
double pvp_damageRate_3v3();
double pvp_healRate_3v3();

double GetFinalSkillRate(double skillPowerRate);
// Physical and magical power of a hit.
int DamageAD(double atk, const SkillCommonInformation& sdo, int skill_enhance, double skillPowerRate);
int DamageAP(double mag, const SkillCommonInformation& sdo, int skill_enhance, double skillPowerRate);

// A hit of the lane battle; 0 for a miss. The first form takes the caster's values as they were when a buff
// took hold.
int Damage(double casterFinalATK, double casterFinalMAG, double casterDamageBoostElement,
           double casterFinalDamageReduceRateReduce, double casterFinalHitRate, const BattleUnitData& target,
           const SkillEffectInformation& sdo, int skill_enhance, double skillPowerRate, bool& isMiss);
int Damage(const BattleUnitData& Data, const BattleUnitData& target, const SkillEffectInformation& sdo,
           int skill_enhance, double skillPowerRate, bool& isMiss);
// A hit of the turn battle, which has its damage even when it misses.
int Damage(const BattleUnitData& Data, const BattleUnitData& target, const SkillInformation& sdo,
           int skill_enhance, double skillPowerRate, bool& isMiss);
// The factor of a critical hit, or 1.
float GetCriticalRate(const BattleUnitData& Data, const BattleUnitData& target,
                      const SkillCommonInformation& sdo);

// Healing is a negative number.
double Heal(double mag, double skill_powerAP, int skill_level, double skillPowerRate);
double Heal(double casterFinalMAG, const BattleUnitData& target, double skill_powerAP, double skillPowerRate,
            int skill_level);
double Heal(const BattleUnitData& Data, const BattleUnitData& target, double skill_powerAP,
            double skillPowerRate, int skill_level);

double Shield(double v, double rate, int skill_level);
// Turn battle: the shield is a buff whose stacks are its points.
void AddShield(const BattleUnitData& DataCast, const BattleUnitData& DataRecive, double AD_rate,
               double AP_rate, const SkillInformation& sdo);

double CalculateTeamTrainingAbilitValue(int level, const std::string& abilityType);

}  // namespace BattleFormula
