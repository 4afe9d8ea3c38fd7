/*
 * Computes what a skill costs at a level, what its next upgrade needs and how its text reads with
 * numbers. The upgrade checks build on each other: the limit depends on the awakening state, the
 * materials are looked up only below that limit, and CanRefine compares them with what the player
 * owns. An empty reason text is the sign of success between these steps.
 */
#include "game/masterdata/skills/SkillCommonInformation.h"

#include <algorithm>
#include <cstdlib>
#include <regex>

#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/Bits.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/things/RefineData.h"

namespace {

// Level 1 and below pay the full cost. A cost of 40 with 0.25 saved per level comes to (1 - 0.25 *
// 2) * 40 = 20 at level 3. From level 5 on it is 0, as the lower bound stops it turning negative.
int costAtLevel(int cost, double savingPerLevel, int level) {
    int levelsAboveFirst = level >= 2 ? level - 1 : 0;
    return BattleFormula::ToInt(std::max(0.0, (1 - savingPerLevel * levelsAboveFirst) * cost));
}

}  // namespace

int SkillCommonInformation::GetMPCost(int level) const {
    return costAtLevel(mpCost, mpCostSaving, level);
}
int SkillCommonInformation::GetSPCost(int level) const {
    return costAtLevel(spCost, spCostSaving, level);
}

bool SkillCommonInformation::GetBit(int value, int shift) {
    return isBitSet(value, shift);
}

// The SP awakening wins when both flags are set.
int SkillCommonInformation::highestLevel(bool isAwaken, bool isAwakenSP) const {
    if (isAwakenSP) return enhanceMax_awakenSP;
    return isAwaken ? enhanceMax_awaken : enhanceMax;
}

int SkillCommonInformation::GetEnhanceMax(bool isAwaken, bool isAwakenSP) const {
    return refineType < 1 ? 0 : highestLevel(isAwaken, isAwakenSP);
}

// `enhancement` is the level already reached, so with a limit of 5 a skill at 4 can go on and one
// at 5 can't. The reason is written on each path, so an old text in it does no harm.
std::vector<Stuff> SkillCommonInformation::GetRefineRequire(int enhancement, std::string& failedReason,
                                                            bool isAwaken, bool isAwakenSP) const {
    if (refineType < 1) {
        failedReason =
            enhancement < 0 ? "2_lobby_enhance_cant_find_refineType" : "2_lobby_enhance_no_refineType";
        return {};
    }
    if (enhancement >= highestLevel(isAwaken, isAwakenSP)) {
        failedReason = "2_lobby_enhance_no_refineType";
        return {};
    }
    std::vector<Stuff> require = RefineData::GetRefineRequire(*this, refineType, enhancement);
    failedReason = require.empty() ? "2_lobby_enhance_refine_require_empty" : "";
    return require;
}

// The reason has to be tested first: a refused upgrade returns an empty list, and all_of is true
// for an empty list.
bool SkillCommonInformation::CanRefine(int enhancement, bool isAwaken, bool isAwakenSP) const {
    std::string failedReason;
    std::vector<Stuff> require = GetRefineRequire(enhancement, failedReason, isAwaken, isAwakenSP);
    return failedReason.empty() && std::ranges::all_of(require, [](const Stuff& entry) {
               return player().GetAmount(entry.id) >= entry.amount;
           });
}

// `find` is a regular expression, so special characters need escaping, `replace` may use groups
// such as $1, and a malformed pattern throws std::regex_error.
std::string SkillCommonInformation::RegTex(const std::string& input, const std::string& find,
                                           const std::string& replace) {
    return std::regex_replace(input, std::regex(find), replace);
}

std::string SkillCommonInformation::describe(double atk, double mag, int enhance,
                                             double skillPowerRate) const {
    using BattleFormula::ToInt;
    const SkillFormulas& formulas = masterDataHooks.skillFormulas;
    // The target's and the caster's shares are turned into whole numbers separately and then
    // added, so the sum can differ from converting the total.
    auto shield = [&](double value, double forTarget, double forSelf) {
        return ToInt(formulas.Shield(value, forTarget, enhance)) +
               ToInt(formulas.Shield(value, forSelf, enhance));
    };
    std::string text = GetInfo();
    auto fill = [&](const char* tag, int number) {
        text = engine::replaceAll(text, tag, std::to_string(number));
    };
    double damageP = formulas.damageP();
    // The tags are matched with their brackets, so "<AP>" doesn't hit the end of "<SHIELD_AP>".
    fill("<AP>", ToInt(damageP * formulas.DamageAP(mag, *this, enhance, skillPowerRate)));
    fill("<AD>", ToInt(damageP * formulas.DamageAD(atk, *this, enhance, skillPowerRate)));
    // The text shows the amount without its sign, whichever sign the formula gives.
    fill("<HEAL>", std::abs(ToInt(formulas.Heal(enhance, mag, powerAP, skillPowerRate))));
    fill("<SHIELD_AP>", shield(mag, shieldTargetAP, shieldSelfAP));
    fill("<SHIELD_AD>", shield(atk, shieldTargetAD, shieldSelfAD));
    return text;
}
