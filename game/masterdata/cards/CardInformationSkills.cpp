// Which skills a card has at a limit break.
#include <algorithm>

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/skills/SkillData.h"

// The bonus starts strictly above `LimitBonusValue`; at that limit the skill is still the plain
// one. A bonus ID below 1 means that the skill has none.
int CardInformation::GetSkill1LimitBonusID(int id, int limit) {
    if (limit <= LimitBonusValue) return id;
    int bonus = SkillData::GetDataInfo(id)->bonusSkillID;
    return bonus >= 1 ? bonus : id;
}

// The list goes before `skill1`, which counts just when the list is empty.
int CardInformation::GetSkill1(int nowLimit) const {
    return GetSkill1LimitBonusID(skills.empty() ? skill1 : skills.front(), nowLimit);
}

int CardInformation::GetUltimateSkill(int nowLimit) const {
    return GetSkill1LimitBonusID(ultimate, nowLimit);
}

int CardInformation::GetPassiveSkill(int nowLimit) const {
    return GetSkill1LimitBonusID(pskill, nowLimit);
}

// The ultimate is compared in the form it has at this limit, the other skills by the IDs in
// `skills`. `awakenSkills` runs parallel to that list, so reordering one means reordering the
// other; a place missing from either gives -1.
int CardInformation::GetAwakenSkill(int skillId, int nowLimit) const {
    if (skillId == GetUltimateSkill(nowLimit)) return awakenUltimate;
    size_t place = std::ranges::find(skills, skillId) - skills.begin();
    return place < skills.size() && place < awakenSkills.size() ? awakenSkills[place] : -1;
}

std::vector<CardSkillLimited> CardInformation::GetAllSkill(int nowLimit) const {
    std::vector<CardSkillLimited> all;
    for (int skill : skills) all.push_back({1, 0, skill});
    auto addIfThere = [&](int skill, int learnBreak) {
        if (skill > 0) all.push_back({1, learnBreak, skill});
    };
    for (int skill : {classSkill, counterSkill, comboSkill}) addIfThere(skill, 0);
    addIfThere(GetUltimateSkill(nowLimit), 0);
    // Counts empty slots too, so `breakSkill3` is learnt at break 3 even if `breakSkill2` is 0.
    int learnBreak = 0;
    for (int skill : {breakSkill1, breakSkill2, breakSkill3, breakSkill4, breakSkill5, breakSkill6})
        addIfThere(skill, ++learnBreak);
    if (pskill > 0) addIfThere(GetPassiveSkill(nowLimit), 0);
    return all;
}
