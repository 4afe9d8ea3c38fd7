#pragma once

#include <unordered_set>

#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/skills/SkillCommonInformation.h"

// Rules that the skill table and the skill-effect table share.

// What stands in for a row that is missing: a plain physical hit, or for the id 998 a plain magic one.
template <class Information>
Row<Information> placeholderSkill(int id) {
    bool isMagic = id == 998;
    auto row = std::make_shared<Information>();
    row->name = LanguageLoader::GetDataByKey(isMagic ? "4_battle_empty_magic" : "4_battle_empty_skill");
    row->target = 1;
    row->num = 1;
    (isMagic ? row->powerAP : row->powerAD) = 1;
    row->attackedAnim = isMagic ? "cast" : "atk1";
    return row;
}

// The row whose text a card beyond the limit-break bonus shows: the last of the chain of bonus skills, each
// row once. None: the skill itself.
template <class Data>
Row<typename Data::Information> lastBonusSkill(const typename Data::Information& skill) {
    Row<typename Data::Information> last;
    std::unordered_set<int> visited{skill.id};
    int next = skill.bonusSkillID;
    while (next >= 1 && visited.insert(next).second) {
        last = Data::GetDataInfo(next);
        next = last->bonusSkillID;
    }
    return last;
}

inline bool isGuildSkill(const SkillCommonInformation& skill) {
    return skill.id == ProjectConfig::TUTORIAL_GUILD_SKILL_ID || skill.learnPoint > 0;
}
