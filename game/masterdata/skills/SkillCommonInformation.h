/*
 * Holds the table values that skills and skill effects share, and answers simple questions about
 * them. Small tests such as passive, single target or assist are derived from the fields on each
 * call, so nothing has to be refreshed when a row is filled. Costs, upgrades and texts take a
 * level or enhancement from the caller, because the row describes the skill itself and not one
 * player's progress in it. Derived classes build their texts through the protected describe.
 */
#pragma once

#include <string>
#include <vector>

#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/records/Stuff.h"

// What skills and skill effects have in common: costs, power, targets, buffs, upgrades and texts.
class SkillCommonInformation : public SerialDataInfo {
  public:
    enum class SelectPattern { Normal = 0, Line = 1 };
    // Only Area goes with the test for a single target; a skill of the other two patterns never
    // counts as one, even with areaMax 0.
    enum class AttackPattern { Area = 0, Dir = 1, All = 2 };

    // Below 1 the skill can't be upgraded: GetEnhanceMax then gives 0 whatever the limits below
    // say, and GetRefineRequire refuses.
    int refineType = 0;
    int extraItemID = 0;
    std::vector<int> tag;
    int spAdditive = 0;
    int actionSequence = 0;
    int cdTimeReset = 0;
    std::string func;
    int combo = 0;
    int killSkillID = 0;
    // The cost at level 1, from which GetMPCost takes off mpCostSaving for each further level.
    int mpCost = 0;
    int spCost = 0;
    int cond = 0;
    int cd = 0;
    int elem = 0;
    double drawHP = 0;
    double drawMP = 0;
    // With powerAD and powerAP both 0 the skill counts as an assist skill.
    double powerAD = 0;
    double powerAP = 0;
    double penetration = 0;
    double hitRate = 0;
    double criRate = 0;
    int target = 0;  // 0: the caster's own side
    int num = 0;
    double bufRate = 0;
    std::vector<int> buf;
    std::vector<int> bufSelf;
    std::vector<int> bufSelfFirst;
    std::vector<int> bufReduce;
    std::vector<int> bufFirst;
    // The shares for target and caster are summed in the skill's text: the AD pair is worked out
    // from attack, the AP pair from magic.
    double shieldTargetAD = 0;
    double shieldSelfAD = 0;
    double shieldTargetAP = 0;
    double shieldSelfAP = 0;
    int passiveFlag = 0;  // bits: buffs for the owner, for all allies, for all enemies
    int rangeMax = 0;
    // Above 1 the skill can't reach the neighbouring distance, which is what ReduceMelee reports.
    int rangeMin = 0;
    int areaMax = 0;
    int areaMin = 0;
    // May be negative in the data; read it through GetBeatBackLV, which gives 0 then.
    int beatBackLV = 0;
    int env = 0;
    // The upgrade limit before awakening. The two after it replace it rather than add to it, so
    // each must hold the full limit.
    int enhanceMax = 0;
    int enhanceMax_awaken = 0;
    int enhanceMax_awakenSP = 0;
    double levelFactor = 0;
    int learnPoint = 0;
    int learnRefineType = 0;
    int forgetRefineType = 0;
    int bonusSkillID = 0;
    int type = 0;
    std::string attackingAnim;
    std::string attackedAnim;
    std::string attackingCamera;
    std::string attackedCamera;
    std::string attackingFX;
    std::string attackedFX;
    // A share of the cost, not an amount: 0.05 takes 5 percent of the level 1 cost off for each
    // level above the first.
    double mpCostSaving = 0;
    double spCostSaving = 0;
    int costBuff = 0;
    int preCD = 0;
    SelectPattern selectPattern = SelectPattern::Normal;
    AttackPattern attackPattern = AttackPattern::Area;
    std::string spineAnimate;
    std::string spineSkin;
    std::string prefabName;
    std::string cutScene;
    std::string bt3DBundle;
    std::string bt3DAsset;

    int GetMPCost(int level) const;
    int GetSPCost(int level) const;

    bool IsPassive() const { return passiveFlag != 0; }
    // The bits can be combined: a passiveFlag of 5 is 1 + 4, so it sets bits 0 and 2 and the buffs
    // go to the owner and all enemies.
    bool isPassiveSkillAndBuffToSelf() const { return GetBit(passiveFlag, 0); }
    bool isPassiveSkillAndBuffToAllAlly() const { return GetBit(passiveFlag, 1); }
    bool isPassiveSkillAndBuffToAllEnemy() const { return GetBit(passiveFlag, 2); }
    static bool GetBit(int value, int shift);

    // areaMax 0 means that the area doesn't spread beyond the chosen target.
    bool IsSingleTarget() const { return attackPattern == AttackPattern::Area && areaMax == 0; }
    bool IsAssistSkill() const { return powerAD == 0 && powerAP == 0; }
    // Goes by the side alone; the power values play no part, so an assist skill for the own side
    // counts too.
    bool IsHealSkill() const { return target == 0; }
    bool ReduceMelee() const { return rangeMin > 1; }
    int GetBeatBackLV() const { return beatBackLV < 0 ? 0 : beatBackLV; }

    // The limit for display and comparison, with 0 for a skill that has no upgrades.
    int GetEnhanceMax(bool isAwaken = false, bool isAwakenSP = false) const;
    // The materials for the next level. An empty list comes with the caption key of the reason.
    std::vector<Stuff> GetRefineRequire(int enhancement, std::string& failedReason, bool isAwaken = false,
                                        bool isAwakenSP = false) const;
    // Whether the player owns the materials for the next level.
    bool CanRefine(int enhancement, bool isAwaken = false, bool isAwakenSP = false) const;

    static std::string RegTex(const std::string& input, const std::string& find, const std::string& replace);

  protected:
    // This row's own text with its numbers filled in.
    std::string describe(double atk, double mag, int enhance, double skillPowerRate) const;

  private:
    // The plain limit without the refineType test, so callers make that test first.
    int highestLevel(bool isAwaken, bool isAwakenSP) const;

    FIELDS(SkillCommonInformation, SerialDataInfo, refineType, extraItemID, tag, spAdditive, actionSequence,
           cdTimeReset, func, combo, killSkillID, mpCost, spCost, cond, cd, elem, drawHP, drawMP, powerAD,
           powerAP, penetration, hitRate, criRate, target, num, bufRate, buf, bufSelf, bufSelfFirst,
           bufReduce, bufFirst, shieldTargetAD, shieldSelfAD, shieldTargetAP, shieldSelfAP, passiveFlag,
           rangeMax, rangeMin, areaMax, areaMin, beatBackLV, env, enhanceMax, enhanceMax_awaken,
           enhanceMax_awakenSP, levelFactor, learnPoint, learnRefineType, forgetRefineType, bonusSkillID,
           type, attackingAnim, attackedAnim, attackingCamera, attackedCamera, attackingFX, attackedFX,
           mpCostSaving, spCostSaving, costBuff, preCD, selectPattern, attackPattern, spineAnimate, spineSkin,
           prefabName, cutScene, bt3DBundle, bt3DAsset)
};
