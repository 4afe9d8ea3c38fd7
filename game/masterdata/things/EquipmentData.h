#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/TagList.h"
#include "game/masterdata/cards/AbilityStatus.h"

namespace engine {
class Object;
}

class Asset;
class Card;
class CurveInformation;
class EquipTypeInformation;

// What a customisation slot of a piece holds: an index into the row's curves and the grade that was rolled.
struct EquipCustomize {
    int slot = 0;
    int curveIndex = 0;
    int grade = 0;
};

// A kind of equipment: its stats and how they grow with the level, rarity, limit break and bonus level of a
// piece, which is an Asset.
class EquipmentInformation : public SerialDataInfo {
  public:
    int type = 0;  // id of its EquipTypeData row, and of the curve by which its stats grow
    int max_enhance = 0;
    int refineType_enhance = 0;
    int refineType_rare = 0;
    int refineType_limit = 0;
    double enhanceBonusRate = 1;
    int max_enhanceBonus = 0;
    int refineType_enhanceBonus = 0;
    int abCurve_enhanceBonus = -1;
    int hp = 0, mp = 0, atk = 0, def = 0, agi = 0, mag = 0, mdef = 0;

    // Rates, each with what a level adds
    double criRate = 0, criRateEnhanceBonusRate = 0;
    double criRateReduce = 0, criRateReduceEnhanceBonusRate = 0;
    double criDamageRate = 0, criDamageRateEnhanceBonusRate = 0;
    double criDamageRateReduce = 0, criDamageRateEnhanceBonusRateReduce = 0;
    double skillPowerRate = 0, skillPowerRateEnhanceBonusRate = 0;
    double skillPowerRateReduce = 0, skillPowerRateReduceEnhanceBonusRate = 0;
    double damageReduceRate = 0, damageReduceRateEnhanceBonusRate = 0;
    double damageReduceRateReduce = 0, damageReduceRateReduceEnhanceBonusRate = 0;
    double penetrationReduce = 0, penetrationReduceEnhanceBonusRate = 0;

    std::string bundle3D_main, asset3D_main;
    std::string bundle3D_sub, asset3D_sub;
    bool isKizunaEquip = false;
    bool canSell = false;
    int regachaID_prefix = 0;
    int regachaID_suffix = 0;
    std::vector<int> refineType_regacha;
    int max_customize = 0;
    int refineType_customize = 0;
    int grade_customize = 0;  // a slot of this grade adds just what its curve says
    std::vector<int> curveAbility_customize;

    const std::vector<int>& GetTag() const { return tags.withOwnID(id); }
    void SetTag(std::optional<std::vector<int>> value) { tags.set(std::move(value)); }

    Row<EquipTypeInformation> equipType() const;
    bool IsIsntEquipment() const;

    // The stats of a piece (EquipmentInformationStats.cpp)
    int GetHP(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
    int GetMP(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
    int GetATK(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
    int GetDEF(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
    int GetAGI(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
    int GetMAG(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
    int GetMDEF(int enhance, int limit_now, int rare_now, int enhanceBonus) const;
    double GetCriRate(int enhance) const;
    double GetCriRateReduce(int enhance) const;
    double GetCriDamageRate(int enhance) const;
    double GetCriDamageRateReduce(int enhance) const;
    double GetSkillPowerRate(int enhance) const;
    double GetSkillPowerRateReduce(int enhance) const;
    double GetDamageReduceRate(int enhance) const;
    double GetDamageReduceRateReduce(int enhance) const;
    double GetPenetrationReduce(int enhance) const;
    AbilityStatus::ForDouble GetAbility(int enhance, int limit_now, int rare_now, int enhanceBonus) const;

    // By name, rates as whole percent, without those that are 0
    engine::Dictionary<std::string, int> GetAbilityList(int enhance, int limit_now, int rare_now,
                                                        int enhanceBonus) const;
    std::string GetAbilityString(int enhance, int limit_now, int rare_now, int enhanceBonus) const;

    // The highest level at a rarity.
    int GetEnhanceMax(int limit_now, int rare_now) const;

    // Customisation; none if pieces of this kind have none
    bool CanCustomize() const;
    std::optional<AbilityStatus::ForDouble> GetCustomizeAbility(const Asset& asset) const;
    std::optional<AbilityStatus::ForDouble> GetCustomizeAbility(
        int rare, const std::vector<EquipCustomize>& specialize) const;
    double CustomizeRandom(const std::string& ability, int gradeRandom, double origValue, bool isInt) const;
    bool CanRefreshBuild() const;

    // Lists
    std::string GetSortUID(const std::string& sortType, int index, const Asset* asset,
                           double& abilityValue) const;
    bool CanDisplay(const std::vector<std::string>& filterList, const Asset* asset,
                    bool isIntersection) const;

  private:
    int mainStat(int AbilityStatus::ForInt::* stat, int base, int enhance, int limit_now, int rare_now,
                 int enhanceBonus) const;

    TagList tags;

    FIELDS(EquipmentInformation, SerialDataInfo, type, (tag, GetTag, SetTag), max_enhance, refineType_enhance,
           refineType_rare, refineType_limit, enhanceBonusRate, max_enhanceBonus, refineType_enhanceBonus,
           abCurve_enhanceBonus, hp, mp, atk, def, agi, mag, mdef, criRate, criRateEnhanceBonusRate,
           criRateReduce, criRateReduceEnhanceBonusRate, criDamageRate, criDamageRateEnhanceBonusRate,
           criDamageRateReduce, criDamageRateEnhanceBonusRateReduce, skillPowerRate,
           skillPowerRateEnhanceBonusRate, skillPowerRateReduce, skillPowerRateReduceEnhanceBonusRate,
           damageReduceRate, damageReduceRateEnhanceBonusRate, damageReduceRateReduce,
           damageReduceRateReduceEnhanceBonusRate, penetrationReduce, penetrationReduceEnhanceBonusRate,
           bundle3D_main, asset3D_main, bundle3D_sub, asset3D_sub, isKizunaEquip, canSell, regachaID_prefix,
           regachaID_suffix, refineType_regacha, max_customize, refineType_customize, grade_customize,
           curveAbility_customize)
};

class EquipmentData : public MasterTable<EquipmentData, EquipmentInformation> {
  public:
    static constexpr auto fileName = "Equipment.json";
    static constexpr auto missingRow = "Missing Equipment Information: {0}";

    static Rows<EquipmentInformation> GetDataInfos(const std::vector<int>& ids);
    // One made-up piece for each kind, for the library.
    static std::vector<std::shared_ptr<Asset>> GetFakeAssetList();
    static void GetRareRange(int& min, int& max);

    // Opens the detail screen of a piece; none if it can't be opened.
    static engine::Object* GetEquipDetailUI(int equipID, const EquipmentInformation* info = nullptr);

    // The stats of one piece or the sum of several, their builds and customisation included.
    static AbilityStatus::ForDouble GetAbility(const Asset& equip, const EquipmentInformation& info);
    static AbilityStatus::ForDouble GetAbility(const std::vector<std::shared_ptr<Asset>>& equips,
                                               const Rows<EquipmentInformation>& equips_info,
                                               bool isShowIsntEquip);
    static AbilityStatus::ForDouble GetAbilityByCard(const Card& card, bool isShowIsntEquip);

    static double GetEnhanceBonusRate(double origEnhanceBonusRate, int curveType, int enhanceBonus);
    static double GetEnhanceBonusRate(double origEnhanceBonusRate, const CurveInformation* curve);

    static float abilityRate_enhance();
    static float abilityRate_limit();
    static float abilityRate_rare();
};
