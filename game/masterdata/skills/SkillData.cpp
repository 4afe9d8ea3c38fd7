/*
 * Adds to the shared skill rules what belongs to whole skills: their effects, their awakening and
 * their texts. For an awakening, CanAwaken checks the level and then relies on GetAwakenRequire,
 * which checks the card and finds the materials. Texts come from the skill's row or its bonus
 * skill, and from the effect rows.
 */
#include "game/masterdata/skills/SkillData.h"

#include <algorithm>

#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/skills/SkillLookup.h"
#include "game/masterdata/things/RefineData.h"

// A skill without effects stands for its own effect under the same id. The span points into this
// row, so it must not outlive the row or a change of `effects`.
std::span<const int> SkillInformation::Effects() const {
    return effects.empty() ? std::span(&id, 1) : std::span(effects);
}

bool SkillInformation::IsSpecialMoveSkill() const {
    return std::ranges::any_of(
        effects, [](int effect) { return SkillEffectData::GetDataInfo(effect)->specialMoveSpeed >= 1; });
}

std::vector<Stuff> SkillInformation::GetAwakenRequire(const Card* card, std::string& failedReason,
                                                      bool /*isAwaken*/, bool /*isAwakenSP*/) const {
    // Set in advance, as it is the answer for the refusals below: no card, no awakening type, no
    // card row, or no awakening at the card's limit.
    failedReason = "2_lobby_enhance_cant_find_refineType";
    if (!card || awakenRefineType <= 0) return {};
    // The card records a done awakening under the skill's id, such as "awakenSkill@12" for skill
    // 12.
    if (card->GetAttribute("awakenSkill@" + std::to_string(id)) > 0) {
        failedReason = "2_lobby_enhance_skill_alreadyAwaken";
        return {};
    }
    Row<CardInformation> cardInfo = CardData::GetDataInfo(card->id);
    if (!cardInfo || cardInfo->GetAwakenSkill(id, card->limit) <= 0) return {};

    engine::Dictionary<int, int> overwriteExtraIDs;
    // Entry 1 of the extra requirements is replaced by this card's own item, so the same awakening
    // type can ask for different items on different cards.
    overwriteExtraIDs[1] = cardInfo->id_extraRequire1;
    std::vector<Stuff> require =
        RefineData::GetRefineRequire(*this, awakenRefineType, 0, {}, &overwriteExtraIDs);
    failedReason = require.empty() ? "2_lobby_enhance_refine_require_empty" : "";
    return require;
}

// True means that the awakening is open, not that it can be paid for: callers must look at
// `notEnough` as well. On a refusal by level `require` is empty.
bool SkillInformation::CanAwaken(int skillLevel, const Card* card, bool& notEnough,
                                 std::vector<Stuff>& require) const {
    notEnough = false;
    require.clear();
    // With enhanceMax 5 the skill must be at level 6; a skill without upgrades needs only level 1.
    if (skillLevel < (refineType < 1 ? 1 : enhanceMax + 1)) return false;

    std::string failedReason;
    require = GetAwakenRequire(card, failedReason);
    if (!failedReason.empty()) return false;
    notEnough = std::ranges::any_of(
        require, [](const Stuff& entry) { return entry.amount > player().GetAmount(entry.id); });
    return true;
}

std::string SkillInformation::GetInfo(double atk, double mag, int enhance, double skillPowerRate,
                                      int limitBreak) const {
    Row<SkillInformation> bonus;
    // The limit break must exceed the bonus value, not just reach it. The bonus row then supplies
    // both the text and the numbers in it.
    if (limitBreak > CardInformation::LimitBonusValue) bonus = lastBonusSkill<SkillData>(*this);
    return (bonus ? *bonus : *this).describe(atk, mag, enhance, skillPowerRate);
}

// Reads `effects` directly, not Effects(), so a skill without a list gives an empty text. The
// parts are joined in list order with no separator.
std::string SkillInformation::GetEffectInfo(double atk, double mag, int enhance, double skillPowerRate,
                                            int limitBreak) const {
    std::string text;
    for (int effect : effects)
        text += SkillEffectData::GetDataInfo(effect)->GetInfo(atk, mag, enhance, skillPowerRate, limitBreak);
    return text;
}

// An unknown id leads to a placeholder row, so a result doesn't prove that the skill is in the
// table.
Row<SkillInformation> SkillData::GetDataInfo(int id) {
    Row<SkillInformation> row = findRow(id);
    return row ? row : placeholderSkill<SkillInformation>(id);
}

Rows<SkillInformation> SkillData::GetGuildSkills() {
    return selectRows(isGuildSkill);
}
