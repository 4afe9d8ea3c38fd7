// How the stats of a piece of equipment grow.
#include <algorithm>
#include <cmath>

#include "engine/base/Rounding.h"
#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/config/ConfigDoubleData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveAbilityData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/records/Asset.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/EquipmentData.h"

namespace {

using ForInt = AbilityStatus::ForInt;
using ForDouble = AbilityStatus::ForDouble;

// A rate that is zero or negative in the row stays 0 at every level, so enhancement cannot give a
// piece a rate it lacks. A positive one grows in a straight line: rate 2 with perLevel 0.5 at
// enhance 4 gives 2 + 0.5 * 4 = 4.
double grownRate(double rate, double perLevel, int enhance) {
    return rate > 0 ? rate + perLevel * enhance : 0;
}

}  // namespace

// The pointer to member selects the same stat in both curve rows, while base is the piece's own
// value of it; callers must pass a matching pair. With base 100, curve rows of 20 and 5,
// enhanceBonusRate 1.5 and enhance 4, the sum is 125 and the level adds 6, which makes 131.
int EquipmentInformation::mainStat(int ForInt::* stat, int base, int enhance, int limit_now, int rare_now,
                                   int enhanceBonus) const {
    int value = base;
    // Without a row for this type, rarity and limit the curve adds nothing and the base value
    // stands.
    if (Row<CurveAbilityInformation> curve = CurveAbilityData::GetDataInfo(type, rare_now, limit_now))
        value += (*curve).*stat;
    // An abCurve_enhanceBonus of -1 means no second curve. In this lookup enhanceBonus takes the
    // place that limit_now has in the first one.
    if (abCurve_enhanceBonus != -1)
        if (Row<CurveAbilityInformation> curve =
                CurveAbilityData::GetDataInfo(abCurve_enhanceBonus, rare_now, enhanceBonus))
            value += (*curve).*stat;
    // The test comes before the level's share is added. The one enhanceBonusRate serves all main
    // stats, so without the test a stat that the piece lacks would start to grow with enhancement.
    return value < 1 ? 0 : BattleFormula::ToInt(enhanceBonusRate * enhance + value);
}

int EquipmentInformation::GetHP(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    return mainStat(&ForInt::hp, hp, enhance, limit_now, rare_now, enhanceBonus);
}

int EquipmentInformation::GetMP(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    return mainStat(&ForInt::mp, mp, enhance, limit_now, rare_now, enhanceBonus);
}

int EquipmentInformation::GetATK(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    return mainStat(&ForInt::atk, atk, enhance, limit_now, rare_now, enhanceBonus);
}

int EquipmentInformation::GetDEF(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    return mainStat(&ForInt::def, def, enhance, limit_now, rare_now, enhanceBonus);
}

int EquipmentInformation::GetAGI(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    return mainStat(&ForInt::agi, agi, enhance, limit_now, rare_now, enhanceBonus);
}

int EquipmentInformation::GetMAG(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    return mainStat(&ForInt::mag, mag, enhance, limit_now, rare_now, enhanceBonus);
}

int EquipmentInformation::GetMDEF(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    return mainStat(&ForInt::mdef, mdef, enhance, limit_now, rare_now, enhanceBonus);
}

double EquipmentInformation::GetCriRate(int enhance) const {
    return grownRate(criRate, criRateEnhanceBonusRate, enhance);
}

double EquipmentInformation::GetCriRateReduce(int enhance) const {
    return grownRate(criRateReduce, criRateReduceEnhanceBonusRate, enhance);
}

double EquipmentInformation::GetCriDamageRate(int enhance) const {
    return grownRate(criDamageRate, criDamageRateEnhanceBonusRate, enhance);
}

// The growth field has Reduce at its very end here, unlike those of the other Reduce getters, and
// is easily confused with criDamageRateEnhanceBonusRate.
double EquipmentInformation::GetCriDamageRateReduce(int enhance) const {
    return grownRate(criDamageRateReduce, criDamageRateEnhanceBonusRateReduce, enhance);
}

double EquipmentInformation::GetSkillPowerRate(int enhance) const {
    return grownRate(skillPowerRate, skillPowerRateEnhanceBonusRate, enhance);
}

double EquipmentInformation::GetSkillPowerRateReduce(int enhance) const {
    return grownRate(skillPowerRateReduce, skillPowerRateReduceEnhanceBonusRate, enhance);
}

double EquipmentInformation::GetDamageReduceRate(int enhance) const {
    return grownRate(damageReduceRate, damageReduceRateEnhanceBonusRate, enhance);
}

double EquipmentInformation::GetDamageReduceRateReduce(int enhance) const {
    return grownRate(damageReduceRateReduce, damageReduceRateReduceEnhanceBonusRate, enhance);
}

double EquipmentInformation::GetPenetrationReduce(int enhance) const {
    return grownRate(penetrationReduce, penetrationReduceEnhanceBonusRate, enhance);
}

// Main stats depend on level, limit, rarity and bonus, the rates on the level alone.
ForDouble EquipmentInformation::GetAbility(int enhance, int limit_now, int rare_now, int enhanceBonus) const {
    auto stat = [&](int ForInt::* field, int base) {
        return mainStat(field, base, enhance, limit_now, rare_now, enhanceBonus);
    };
    // The arguments go by position, and two swapped main stats would still compile.
    // ItemInformation::GetAbility fills the same type in the same order.
    return ForInt(stat(&ForInt::hp, hp), stat(&ForInt::mp, mp), stat(&ForInt::atk, atk),
                  stat(&ForInt::def, def), stat(&ForInt::agi, agi), stat(&ForInt::mag, mag),
                  stat(&ForInt::mdef, mdef), GetCriRate(enhance), GetCriRateReduce(enhance),
                  GetCriDamageRate(enhance), GetCriDamageRateReduce(enhance), GetSkillPowerRate(enhance),
                  GetSkillPowerRateReduce(enhance), GetDamageReduceRate(enhance),
                  GetDamageReduceRateReduce(enhance), GetPenetrationReduce(enhance));
}

// Goes through the integer form of the stats, so the values are whole numbers even for the rates.
engine::Dictionary<std::string, int> EquipmentInformation::GetAbilityList(int enhance, int limit_now,
                                                                          int rare_now,
                                                                          int enhanceBonus) const {
    ForInt status = AbilityStatus::ParseToInt(GetAbility(enhance, limit_now, rare_now, enhanceBonus));
    engine::Dictionary<std::string, int> list;
    // Each name serves both to look the value up in status and as its key in the result. Zero
    // values are left out, negative ones stay in.
    for (const char* ability :
         {"hp", "mp", "atk", "def", "mag", "mdef", "agi", "criRate", "criRateReduce", "criDamageRate",
          "criDamageRateReduce", "skillPowerRate", "skillPowerRateReduce", "damageReduceRate",
          "damageReduceRateReduce", "penetrationReduce"})
        if (int value = status.GetAbility(ability)) list[ability] = value;
    return list;
}

std::string EquipmentInformation::GetAbilityString(int enhance, int limit_now, int rare_now,
                                                   int enhanceBonus) const {
    std::string text;
    for (const auto& [ability, value] : GetAbilityList(enhance, limit_now, rare_now, enhanceBonus)) {
        // The list can still hold negative values; the text shows only gains.
        if (value < 1) continue;
        // Testing the text rather than a position keeps a separator from leading when the first
        // entries were skipped.
        if (!text.empty()) text += "、";
        // The type of the argument picks the overload of GetAbilityEnhance, so the cast to double
        // is what gives rates their own format.
        text += Caption::GetAbility(ability) + (AbilityStatus::IsTargetAbilityDouble(ability)
                                                    ? Caption::GetAbilityEnhance(double(value))
                                                    : Caption::GetAbilityEnhance(value));
    }
    // A piece without any positive stat gets a caption of its own instead of an empty string.
    return text.empty() ? Caption::Get("2_lobby_character_equipEnhance_empty") : text;
}

// A positive max_enhance of the row wins over the configured rule, and the limit plays no part in
// either.
int EquipmentInformation::GetEnhanceMax(int /*limit_now*/, int rare_now) const {
    if (max_enhance > 0) return max_enhance;
    // Rarity 1 gets the default maximum less one, and each further rarity adds a fixed number of
    // levels. With a default of 20 and 5 per rarity, rarity 3 gives 20 + 5 * 2 - 1 = 29.
    int levelMax = ConfigIntData::GetConfig("equipLvMax_rareUp_defaultLevelMax", -1) +
                   ConfigIntData::GetConfig("equipLvMax_rareUp_levelAddPerRare", -1) * (rare_now - 1) - 1;
    return levelMax == -1 ? 0 : levelMax;
}

bool EquipmentInformation::CanCustomize() const {
    // All four are needed: slots to fill, a refine type, a middle grade that CustomizeRandom
    // divides by, and at least one curve to choose from.
    return max_customize >= 1 && refineType_customize >= 1 && grade_customize >= 1 &&
           !curveAbility_customize.empty();
}

// Collects the filled slots from the attributes of the asset and hands them, with its rarity, to
// the overload below. Nothing is returned for equipment that cannot be customized.
std::optional<ForDouble> EquipmentInformation::GetCustomizeAbility(const Asset& asset) const {
    if (!CanCustomize()) return std::nullopt;
    std::vector<EquipCustomize> customized;
    // Slots count from 1, and the number becomes part of both attribute names.
    for (int slot = 1; slot <= max_customize; slot++) {
        std::string curveIndex = engine::compose(AttributeKey::Equip::customize_curveIndex, slot);
        std::string grade = engine::compose(AttributeKey::Equip::customize_grade, slot);
        // A slot counts only with both its curve and its grade; one alone is ignored.
        if (asset.IsAttributeExists(curveIndex) && asset.IsAttributeExists(grade))
            customized.push_back({slot, asset.GetAttribute(curveIndex), asset.GetAttribute(grade)});
    }
    return GetCustomizeAbility(asset.rare, customized);
}

// An empty result means that the piece cannot be customized. A piece that can be, but has no
// usable slot, gets the default ForDouble instead.
std::optional<ForDouble> EquipmentInformation::GetCustomizeAbility(
    int nowRare, const std::vector<EquipCustomize>& specialize) const {
    if (!CanCustomize()) return std::nullopt;
    ForDouble sum;
    for (const auto& [slot, curveIndex, grade] : specialize) {
        int curves = static_cast<int>(curveAbility_customize.size());
        // The curve index counts from 0, unlike the slot, and comes from the caller's data, so it
        // is checked before it indexes the list. A bad slot is logged and skipped, and the others
        // still count.
        if (curveIndex < 0 || curveIndex >= curves) {
            engine::logWarning(engine::compose(
                "Equip({0}) AbilityCurve index error, val idx:{1}, curve size:{2}", id, slot, curves));
            continue;
        }
        // The slot number stands where mainStat passes the limit, so the same curve can give
        // different values in different slots.
        Row<CurveAbilityInformation> curve =
            CurveAbilityData::GetDataInfo(curveAbility_customize[curveIndex], nowRare, slot);
        if (!curve) continue;
        // ConvertEach takes this function to turn the curve's values into rolled ones; the grade
        // is that of the current slot.
        auto roll = [&](const std::string& ability, double value, bool isInt) {
            return CustomizeRandom(ability, grade, value, isInt);
        };
        AbilityStatus::MergeAbility(sum, AbilityStatus::ConvertEach(*curve, roll));
    }
    return sum;
}

// The grade moves a value away from its original in proportion to its distance from
// grade_customize. With factor 0.5, value 100 and grade_customize 10, grade 13 adds 0.5 * 100 / 10
// * 3 = 15 and gives 115, grade 10 leaves 100, and grade 8 gives 90.
double EquipmentInformation::CustomizeRandom(const std::string& ability, int gradeRandom, double origValue,
                                             bool isInt) const {
    if (origValue == 0 || ability.empty()) return 0;
    double change = 0;
    // Keeps the division below from a zero divisor; without a middle grade the value stays as it
    // is.
    if (grade_customize >= 1) {
        // Every ability has its own factor, under a key that ends in its name. A factor of -1
        // counts as 0, so the grade then changes nothing.
        double factor = ConfigDoubleData::GetConfig("equipCustomize_random_config_" + ability, -1);
        if (factor == -1) factor = 0;
        change = factor * origValue / grade_customize * (gradeRandom - grade_customize);
    }
    // Whole stats round the change up for a positive value and down for a negative one. On 100, a
    // change of 12.3 becomes 13 and one of -12.3 becomes -12.
    if (isInt) change = origValue > 0 ? std::ceil(change) : std::floor(change);
    return change + origValue;
}

bool EquipmentInformation::CanRefreshBuild() const {
    // One of the two ids is enough, but the list of refine types must not be empty.
    return (regachaID_prefix > 0 || regachaID_suffix > 0) && !refineType_regacha.empty();
}
