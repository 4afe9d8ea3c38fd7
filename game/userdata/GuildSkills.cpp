/*
 * Tells how many points are left for learning guild skills, what a skill costs besides them, and
 * whether one can be learned now. The points are either a stored item or a sum earned by cards and
 * VIP less what was spent, as the configuration says. HasGuildSkillCanLearn joins both checks over
 * the skills not yet learned.
 */
#include "game/userdata/GuildSkills.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "game/masterdata/things/RefineData.h"
#include "game/userdata/ClientData.h"

namespace {

int pointsSpent(const UserInfo& profile) {
    int spent = 0;
    for (const Row<SkillInformation>& skill : SkillData::GetGuildSkills())
        if (profile.IsLearnedGuildSkill(skill->id)) spent += skill->learnPoint;
    return spent;
}

}  // namespace

int GuildSkills::GetRestGuildPoint(const UserInfo& profile, int usedPoint) {
    const ClientData& data = ClientData::instance();
    // In this mode the stored amount is already the rest, so usedPoint plays no part.
    if (ConfigIntData::GetConfig("guildSkill_Point_isItem") == 1)
        return data.GetStoredAmount(ItemUsageType::GUILD_PT);
    int earned = profile.GetAttribute(AttributeKey::Account::cardLvSum) + data.GetCardProvideGuildPoint() +
                 data.GetVIPProvideGuildPoint();
    // With 50 earned, usedPoint 0 gives 50 and 20 gives 30; the default -1 subtracts the cost of
    // the learned skills.
    return earned - (usedPoint < 0 ? pointsSpent(profile) : usedPoint);
}

std::vector<Stuff> GuildSkills::GetLearnRequire(const SkillInformation& skill) {
    if (skill.learnRefineType == -1) return {};
    if (skill.learnRefineType >= 1) {
        // A skill's own list that turns out empty falls through to the common price, as does a
        // learnRefineType of 0. Only -1 means that nothing but points is needed.
        std::vector<Stuff> own = RefineData::GetRefineRequire(skill, skill.learnRefineType, 0);
        if (!own.empty()) return own;
    }
    Row<RefineInformation> common =
        RefineData::GetDataInfo(ConfigIntData::GetConfig("guild_skill_learnRefine"), 0, false);
    return common ? common->GetAllRequire() : std::vector<Stuff>();
}

bool GuildSkills::HasGuildSkillCanLearn(const UserInfo& profile) {
    int points = GetRestGuildPoint(profile);
    return std::ranges::any_of(SkillData::GetGuildSkills(), [&](const Row<SkillInformation>& skill) {
        return !profile.IsLearnedGuildSkill(skill->id) && skill->learnPoint <= points &&
               ClientData::instance().IsConsumeEnough(GetLearnRequire(*skill));
    });
}
