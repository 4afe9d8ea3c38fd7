/*
 * Computes damage, critical factors, healing and shield points from unit values, skill data and
 * the target's buffs. For a hit, the caster's values are gathered in a Caster, a draw decides on
 * the miss, ATK and MAG become two powers, each power is weighed against its own defence, and
 * shared multipliers finish the sum. Healing takes a shorter path, without defence or a draw. The
 * factors come from the configuration and stay in function-local statics, so a value once read
 * holds for the rest of the run.
 */
#include "game/battle/core/DamageFormula.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/battle/core/BuffManager.h"
#include "game/battle/core/LaneMath.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/skills/BuffData.h"

namespace BattleFormula {

namespace {

constexpr int shieldBuffID = 89904;

// A factor of the configuration, read once. What is asked for before the tables are loaded is not kept.
class Factor {
  public:
    Factor(const char* key, double standard) : key(key), standard(standard) {}

    double operator()() {
        // A negative value means not read yet. A missing or negative entry is replaced by the
        // standard, so the table isn't asked again.
        if (value < 0) {
            if (!ConfigDoubleData::IsSet()) return standard;
            const double configured = ConfigDoubleData::GetConfig(key, -1);
            value = configured < 0 ? standard : configured;
        }
        return value;
    }

  private:
    const char* key;
    double standard;
    double value = -1;
};

// How much more of something the target's buffs let through or keep off.
double sumOfBuffs(const BattleUnitData& target, double BuffInformation::* share) {
    double sum = 0;
    BuffManager::GetInstance().ForEachBuff(
        target.OwnerID(), target.Team, target.pos, [&](int buffID, int stack) {
            // The share counts once per stack: two stacks of -0.1 add -0.2. A buff without a row
            // adds nothing.
            if (const Row<BuffInformation> buff = BuffData::GetDataInfo(buffID))
                sum += (*buff).*share * stack;
            return true;
        });
    return sum;
}

int skillPower(double stat, double power, int skill_enhance, double skillPowerRate) {
    // With the standard factors, stat 100, power 1, enhance 10 and no extra rate, this is 5 * 100
    // * 1.2 = about 600, and skillFactor makes it about 1500. A negative product counts as 0.
    const double raised = ((damageP() * stat) * (skillLevelFactor() * skill_enhance + 1)) * power;
    return ToInt((GetFinalSkillRate(skillPowerRate) * std::max(0.0, raised)) * skillFactor());
}

// A rate of 0 or less is skipped, not applied. PvP is asked first, so its rate wins where both
// modes are set.
double forBattleType(double value, double pvpRate, double rate3v3) {
    if (BattleDataCache::IsPvP() && pvpRate > 0) return value * pvpRate;
    if (BattleDataCache::Is3v3() && rate3v3 > 0) return value * rate3v3;
    return value;
}

// Lets values stored with a buff and values read from a unit just now go through the same
// formulas.
struct Caster {
    double ATK;
    double MAG;
    double damageBoostElement;
    double damageReduceRateReduce;
    double hitRate;
};

Caster currentValues(const BattleUnitData& data) {
    return {data.final_atk(), data.final_mag(), data.damage_boost_element(),
            data.final_damage_reduce_rate_reduce(), data.final_hit_rate()};
}

bool hits(const Caster& caster, const BattleUnitData& target, const SkillCommonInformation& sdo) {
    // With no bonuses the threshold is 1 and the hit lands; a flee rate of 0.2 lowers it to 0.8.
    // The draw is made even when the outcome is certain, which keeps the sequence of random
    // numbers the same.
    float threshold = ToFloat(sdo.hitRate) + 1.0f;
    threshold = threshold + ToFloat(caster.hitRate);
    threshold = threshold - ToFloat(target.final_flee_rate());
    return RandomRange_float(0, 1) <= threshold;
}

double remainingDefence(double defence, float keep) {
    return ToFloat(defence * static_cast<double>(keep));
}

// The share of a hit that the defence leaves, then the share that the target's buffs change.
double partOf(int power, double casterValue, double defence, double buffs) {
    // Power 100 from a caster value of 150 against defence 300: 10000 / 400 = 25, halved by the
    // ratio 150 / 300 to 12.5; buffs of -0.2 leave 10. Squaring as double avoids int overflow. If
    // power and defence are both 0 the quotient is NaN, which std::max turns into 0 only because
    // 0.0 is its first argument.
    const float ratio = std::min(ToFloat(casterValue / defence), 1.0f);
    const double square = static_cast<double>(power) * static_cast<double>(power);
    const double part = std::max(0.0, square / (power + defence)) * static_cast<double>(ratio);
    return std::max(0.0, part + buffs * part);
}

int damageOfHit(const Caster& caster, const BattleUnitData& target, const SkillCommonInformation& sdo,
                int skill_enhance, double skillPowerRate) {
    const double reduced = target.reduce_damage(caster.damageReduceRateReduce);
    const double boost = target.damage_boost();
    // The target's reduction can use up the skill's extra rate, but not push it below 0.
    const double power = std::max(skillPowerRate - target.final_skill_power_reduce(), 0.0);
    const int AD = DamageAD(caster.ATK, sdo, skill_enhance, power);
    const int AP = DamageAP(caster.MAG, sdo, skill_enhance, power);

    // Penetration 0.5 against a reduction of 0.2 leaves 0.3, so 0.7 of the defence remains. The
    // cap keeps about a hundredth of it, and a negative result counts as no penetration.
    const double penetration =
        std::clamp(sdo.penetration - target.final_penetration_reduce_rate(), 0.0, static_cast<double>(0.99f));
    const float keep = 1.0f - ToFloat(penetration);
    const double def = remainingDefence(target.final_def(), keep);
    const double mdef = remainingDefence(target.final_mdef(), keep);
#ifndef __OPTIMIZE__
    engine::logInfo(engine::compose("AD:{0} AP:{1} ADD:{2} APD:{3} ADR:{4} APR:{5} ", caster.ATK, caster.MAG,
                                    def, mdef, std::min(ToFloat(caster.ATK / def), 1.0f),
                                    std::min(ToFloat(caster.MAG / mdef), 1.0f)));
#endif

    const double partAD = partOf(AD, caster.ATK, def, sumOfBuffs(target, &BuffInformation::damageADReduce));
    const double partAP = partOf(AP, caster.MAG, mdef, sumOfBuffs(target, &BuffInformation::damageAPReduce));
    // damageP enters here a second time, as both powers already contain it. Changing that factor
    // therefore moves damage by more than its own proportion.
    const double total =
        std::max(0.0, ((((partAD + partAP) * damageP()) * reduced) * boost) * caster.damageBoostElement);
    // The rate of the battle type is applied before the result becomes an int, so fractions aren't
    // lost earlier.
    return engine::cut(forBattleType(total, pvp_damageRate(), pvp_damageRate_3v3()));
}

int laneDamage(const Caster& caster, const BattleUnitData& target, const SkillEffectInformation& sdo,
               int skill_enhance, double skillPowerRate, bool& isMiss) {
    // The draw comes first, and a miss skips the whole damage calculation.
    isMiss = !hits(caster, target, sdo);
    return isMiss ? 0 : damageOfHit(caster, target, sdo, skill_enhance, skillPowerRate);
}

}  // namespace

double damageP() {
    static Factor factor("btf_damageFactor", 5);
    return factor();
}
double skillFactor() {
    static Factor factor("btf_skillFactor", 2.5);
    return factor();
}
double healFactor() {
    static Factor factor("btf_healFactor", 5);
    return factor();
}
double healLevelFactor() {
    // The f is part of the result: widened to double, 0.02f lies slightly below 0.02, so a plain
    // 0.02 would change the last digits.
    static Factor factor("btf_healLevelFactor", 0.02f);
    return factor();
}
double skillLevelFactor() {
    static Factor factor("btf_skillLevelFactor", 0.02f);
    return factor();
}
double pvp_damageRate() {
    // A configured 0 is kept, since only negative values give way to the standard; forBattleType
    // then skips this rate.
    static Factor factor("btf_pvp_damageRate", 0.25);
    return factor();
}
double pvp_healRate() {
    static Factor factor("btf_pvp_healRate", 0.25);
    return factor();
}
double pvp_damageRate_3v3() {
    static Factor factor("btf_pvp_damageRate_3v3", 0.25);
    return factor();
}
double pvp_healRate_3v3() {
    static Factor factor("btf_pvp_healRate_3v3", 0.25);
    return factor();
}

// 0.5 gives 1.5, while 0 or less gives 1, so this rate can't weaken a skill.
double GetFinalSkillRate(double skillPowerRate) {
    return skillPowerRate > 0 ? skillPowerRate + 1 : 1;
}

int DamageAD(double atk, const SkillCommonInformation& sdo, int skill_enhance, double skillPowerRate) {
    return skillPower(atk, sdo.powerAD, skill_enhance, skillPowerRate);
}

int DamageAP(double mag, const SkillCommonInformation& sdo, int skill_enhance, double skillPowerRate) {
    return skillPower(mag, sdo.powerAP, skill_enhance, skillPowerRate);
}

int Damage(double casterFinalATK, double casterFinalMAG, double casterDamageBoostElement,
           double casterFinalDamageReduceRateReduce, double casterFinalHitRate, const BattleUnitData& target,
           const SkillEffectInformation& sdo, int skill_enhance, double skillPowerRate, bool& isMiss) {
    // Only the caster's side is fixed by the arguments; the target's defence, flee rate and buffs
    // are read at the time of the call.
    const Caster caster{casterFinalATK, casterFinalMAG, casterDamageBoostElement,
                        casterFinalDamageReduceRateReduce, casterFinalHitRate};
    return laneDamage(caster, target, sdo, skill_enhance, skillPowerRate, isMiss);
}

int Damage(const BattleUnitData& Data, const BattleUnitData& target, const SkillEffectInformation& sdo,
           int skill_enhance, double skillPowerRate, bool& isMiss) {
    return laneDamage(currentValues(Data), target, sdo, skill_enhance, skillPowerRate, isMiss);
}

int Damage(const BattleUnitData& Data, const BattleUnitData& target, const SkillInformation& sdo,
           int skill_enhance, double skillPowerRate, bool& isMiss) {
    const Caster caster = currentValues(Data);
    isMiss = !hits(caster, target, sdo);
    return damageOfHit(caster, target, sdo, skill_enhance, skillPowerRate);
}

float GetCriticalRate(const BattleUnitData& Data, const BattleUnitData& target,
                      const SkillCommonInformation& sdo) {
    // A rate of 0.15, a reduction of 0.1 and no skill bonus give 0.15 + 0.05 - 0.1 = 0.1, so draws
    // below 0.1 are critical. At a threshold of 0 or less none is, not even a draw of 0.
    float threshold = ToFloat(Data.final_cri_rate()) + 0.05f;
    threshold = threshold - ToFloat(target.final_cri_rate_reduce());
    threshold = threshold + ToFloat(sdo.criRate);
    if (RandomRange_float(0, 1) >= std::max(threshold, 0.0f)) return 1;

    // A bonus of 0.3 against a reduction of 0.6 gives 0.9, which is raised to 1.01, so a critical
    // hit doesn't fall below a normal one.
    float factor = ToFloat(Data.final_cri_dmg_rate()) + 1.2f;
    factor = factor - ToFloat(target.final_cri_dmg_reduce());
    return factor < 1 ? 1.01f : factor;
}

double Heal(double mag, double skill_powerAP, int skill_level, double skillPowerRate) {
    // The sign comes from skill_powerAP: mag 100, power -1 and level 10 give about -600 with the
    // standard factors.
    return GetFinalSkillRate(skillPowerRate) *
           (healFactor() * (((healLevelFactor() * skill_level + 1) * mag) * skill_powerAP));
}

double Heal(double casterFinalMAG, const BattleUnitData& target, double skill_powerAP, double skillPowerRate,
            int skill_level) {
    // The level is third here but last in the other two forms. Swapped numbers would still
    // compile, through implicit conversion.
    const double healing = Heal(casterFinalMAG, skill_powerAP, skill_level, skillPowerRate);
    const double reduced = healing + healing * sumOfBuffs(target, &BuffInformation::healReduce);
    // The limit of -1 is applied before the rate. So -600 with buffs of -0.5 becomes -300 and, at
    // a PvP rate of 0.25, -75, while the smallest healing becomes -0.25.
    return forBattleType(std::min(-1.0, reduced), pvp_healRate(), pvp_healRate_3v3());
}

double Heal(const BattleUnitData& Data, const BattleUnitData& target, double skill_powerAP,
            double skillPowerRate, int skill_level) {
    return Heal(Data.final_mag(), target, skill_powerAP, skillPowerRate, skill_level);
}

double Shield(double v, double rate, int skill_level) {
    return healFactor() * (((healLevelFactor() * skill_level + 1) * v) * rate);
}

void AddShield(const BattleUnitData& DataCast, const BattleUnitData& DataRecive, double AD_rate,
               double AP_rate, const SkillInformation& sdo) {
    const auto skill = std::ranges::find(DataCast.SkillList, sdo.id, &BattleSkillData::ID);
    // A skill that isn't in the caster's list counts as level 1.
    const int level = skill == DataCast.SkillList.end() ? 1 : (*skill)->Enhance;
    // The sum stops at the largest int instead of wrapping around to a negative number of points.
    const int points = LaneMath::Sum(ToInt(Shield(DataCast.final_atk(), AD_rate, level)),
                                     ToInt(Shield(DataCast.final_mag(), AP_rate, level)));
    constexpr int endless = std::numeric_limits<int>::max();
    BuffManager::GetInstance().AddBuff(DataRecive.OwnerID(), shieldBuffID, DataCast.OwnerID(), endless,
                                       endless, points);
}

double CalculateTeamTrainingAbilitValue(int level, const std::string& abilityType) {
    if (level < 1) return 0;
    // A missing key gives -1 and so a factor of 0. Otherwise 1.5 at level 3 gives 4.5, rounded
    // down to 4.
    const float factor =
        std::max(ToFloat(ConfigDoubleData::GetConfig("teamTraining_abilityFactor_" + abilityType, -1)), 0.0f);
    const float value = factor * static_cast<float>(level);
    return std::floor(value);
}

}  // namespace BattleFormula
