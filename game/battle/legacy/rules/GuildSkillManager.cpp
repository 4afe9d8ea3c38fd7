/*
 * Keeps the account of guild skills: InitAbility fills it for a battle, UpdateTurn refunds points
 * and shortens rests each turn, and CastSkill spends. The points are static, while profile and
 * rests live in the single instance, so InitAbility has to come first.
 */
#include "game/battle/legacy/rules/GuildSkillManager.h"

#include <algorithm>

#include "game/masterdata/records/UserInfo.h"
#include "game/userdata/VIP.h"

namespace {

constexpr int baseSP = 50;
constexpr int activeGuildSkill = 0, passiveGuildSkill = 1;  // a skill with another flag is neither

}  // namespace

GuildSkillManager& GuildSkillManager::GetInstance() {
    static GuildSkillManager instance;
    return instance;
}

void GuildSkillManager::InitAbility(std::shared_ptr<const UserInfo> player) {
    GuildSkillManager& manager = GetInstance();
    manager.profile = player;
    manager.ColdDownTimes.clear();
    // Level 30 with a passive spAdditive of 10 gives 30 + 50 + 10 = 90; a negative VIP value adds
    // nothing.
    MaxSP = player->GetLevel() + baseSP;
    for (const auto& skill : manager.learnedSkills(passiveGuildSkill)) MaxSP += skill->spAdditive;
    MaxSP += std::max(VIP::GetVIPParam(*player, VIPCurveData::TYPE::GuildSkillSPExtraAdd).param1, 0);
    SP = MaxSP;
}

// The cost of a passive skill is what it gives back each turn.
void GuildSkillManager::UpdateTurn() {
    for (auto& [id, turns] : ColdDownTimes) turns = std::max(turns - 1, 0);
    for (const auto& skill : learnedSkills(passiveGuildSkill)) SP += skill->mpCost;
    // Capped after all refunds: 85 + 10 with MaxSP 90 leaves 90.
    SP = std::min(SP, MaxSP);
}

int GuildSkillManager::GetColdDownTime(int id) const {
    const auto found = ColdDownTimes.find(id);
    return found == ColdDownTimes.end() ? 0 : found->second;
}

// A refusal changes nothing. With cd 2, a skill cast in turn 3 is free again in turn 5.
bool GuildSkillManager::CastSkill(const SkillInformation& sdo) {
    GuildSkillManager& manager = GetInstance();
    if (manager.GetColdDownTime(sdo.id) != 0 || SP < sdo.mpCost) return false;
    SP -= sdo.mpCost;
    manager.ColdDownTimes[sdo.id] = sdo.cd;
    return true;
}

// The returned list is overwritten by the next call.
const Rows<SkillInformation>& GuildSkillManager::GetSkill() {
    return SkillDataList = learnedSkills(activeGuildSkill);
}

Rows<SkillInformation> GuildSkillManager::learnedSkills(int passiveFlag) const {
    Rows<SkillInformation> skills;
    if (!profile) return skills;
    for (int id : profile->guildSkills)
        if (auto skill = SkillData::GetDataInfo(id); skill->passiveFlag == passiveFlag)
            skills.push_back(skill);
    return skills;
}
