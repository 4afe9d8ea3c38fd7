/*
 * Lets the player learn and forget commander skills. It supplies the skill list, the remaining
 * points and the button states to SkillLearningPanel, which asks for them when it draws or when
 * another skill is chosen. LearnSkill and ForgetSkill gather the price and texts for selectedID;
 * AskFor then shows them and sends the change.
 */
#include "game/guild/skills/GuildSkillPanel.h"

#include "game/lobby/tutorial/TutorialPageTrigger.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/GuildSkills.h"

namespace {

// A forgetRefineType of -1 marks a skill that can't be forgotten.
bool CanBeForgotten(const SkillInformation& skill) {
    return skill.forgetRefineType != -1;
}

}  // namespace

void GuildSkillPanel::created() {
    if (!helper) return;
    // The condition is set before the helper is activated, so that it is in place when the helper
    // starts.
    helper->isTargetObjectOpening = TutorialSystem::InTutorial;
    helper->object()->setActive(true);
}

std::vector<int> GuildSkillPanel::SkillIDs() const {
    std::vector<int> ids;
    for (const Row<SkillInformation>& skill : SkillData::GetGuildSkills()) ids.push_back(skill->id);
    return ids;
}

int GuildSkillPanel::RestPoint() const {
    return GuildSkills::GetRestGuildPoint(*ClientData::instance().myProfile);
}

void GuildSkillPanel::UpdateSubUI() {
    const bool isLearned = ClientData::instance().myProfile->IsLearnedGuildSkill(selectedID);
    OptionalWidgets::Show(learnBtn, !isLearned);
    if (learnBtn) {
        // The ID follows the chosen skill, so 12 gives "LearnSkill_12", and is registered again
        // whenever the choice is drawn.
        learnBtn->buttonID = "LearnSkill_" + std::to_string(selectedID);
        learnBtn->RegisterID();
    }
    OptionalWidgets::Show(forgetBtn, isLearned && CanBeForgotten(*SkillData::GetDataInfo(selectedID)));
}

void GuildSkillPanel::LearnSkill() {
    const Row<SkillInformation> skill = SkillData::GetDataInfo(selectedID);
    if (!skill) return;
    std::vector<Stuff> costs = GuildSkills::GetLearnRequire(*skill);
    costs.emplace_back(ItemData::GetIDByUsage(ItemUsageType::GUILD_PT), skill->learnPoint);
    AskFor(LEARN, skill->id, "2_lobby_guildSkill_title_learn",
           Caption::Get("2_lobby_guildSkill_msg_learn", skill->GetName()), costs);
}

void GuildSkillPanel::ForgetSkill() {
    const Row<SkillInformation> skill = SkillData::GetDataInfo(selectedID);
    if (!skill) return;
    if (!CanBeForgotten(*skill))
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_guildSkill_cannot_forget"));
    std::vector<Stuff> costs;
    if (skill->forgetRefineType >= 1)
        costs = RefineData::GetRefineRequire(*skill, skill->forgetRefineType, 0);
    // Type 0 skips the skill's own price, and a type of 1 or more may yield an empty one; both
    // fall back to the configured price.
    if (costs.empty()) costs = ConfiguredCosts("guild_skill_forgetRefine");
    AskFor(FORGET, skill->id, "2_lobby_guildSkill_title_forget",
           Caption::Get("2_lobby_guildSkill_msg_forget", skill->GetName()), costs);
}
