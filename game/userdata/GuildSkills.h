#pragma once

#include <vector>

#include "game/masterdata/records/UserInfo.h"
#include "game/masterdata/skills/SkillData.h"

// The skills of the player's own figure, learned with points that cards and VIP levels earn. (The skills of
// the player's guild are KnightInfo::knightSkills.)
namespace GuildSkills {

int GetRestGuildPoint(const UserInfo& profile, int usedPoint = -1);  // below 0: what the learned skills took
std::vector<Stuff> GetLearnRequire(const SkillInformation& skill);   // besides the points
bool HasGuildSkillCanLearn(const UserInfo& profile);

}  // namespace GuildSkills
