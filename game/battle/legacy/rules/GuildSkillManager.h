#pragma once

#include <map>
#include <memory>

#include "game/masterdata/skills/SkillData.h"

class UserInfo;

// The points (SP) with which the player pays for guild skills in a turn-based battle, and the turns that each
// skill rests afterwards. All of it stays until the next battle begins.
class GuildSkillManager {
  public:
    static inline int MaxSP = 1280;
    static inline int SP = 1024;

    Rows<SkillInformation> SkillDataList;  // as GetSkill last found them

    static GuildSkillManager& GetInstance();

    static void InitAbility(std::shared_ptr<const UserInfo> player);
    void UpdateTurn();
    int GetColdDownTime(int id) const;
    static bool CastSkill(const SkillInformation& sdo);  // pays, unless the skill rests or costs too much
    const Rows<SkillInformation>& GetSkill();            // the player's active ones

  private:
    Rows<SkillInformation> learnedSkills(int passiveFlag) const;

    std::shared_ptr<const UserInfo> profile;
    std::map<int, int> ColdDownTimes;
};
