/*
 * Looks up the single hits that skills are made of and gives the text for them, falling back to a
 * placeholder row for an unknown id.
 */
#include "game/masterdata/skills/SkillEffectData.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/skills/SkillLookup.h"

std::string SkillEffectInformation::GetInfo(double atk, double mag, int enhance, double skillPowerRate,
                                            int limitBreak) const {
    Row<SkillEffectInformation> bonus;
    // At exactly LimitBonusValue the effect still describes itself; above it, a row without a
    // bonus skill does too, since bonus stays empty.
    if (limitBreak > CardInformation::LimitBonusValue) bonus = lastBonusSkill<SkillEffectData>(*this);
    return (bonus ? *bonus : *this).describe(atk, mag, enhance, skillPowerRate);
}

Row<SkillEffectInformation> SkillEffectData::GetDataInfo(int id) {
    Row<SkillEffectInformation> row = findRow(id);
    return row ? row : placeholderSkill<SkillEffectInformation>(id);
}

Rows<SkillEffectInformation> SkillEffectData::GetGuildSkills() {
    return selectRows(isGuildSkill);
}
