/*
 * Lets the president learn, raise and reset the skills of the guild, while other members see the
 * list without these buttons. UpdateSubUI picks the buttons by the level of the chosen skill.
 * LearnSkill and ForgetAllSkill pass the price and texts to AskFor of the shared panel, which
 * sends the change.
 */
#include "game/guild/skills/KnightSkillPanel.h"

#include "game/guild/GuildRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/things/ItemData.h"
#include "game/masterdata/things/RefineData.h"
#include "game/ui/screens/UIButton.h"

namespace {

// Rank and isShown decide whether the button is seen, isUsable just its state, so a fully raised
// skill keeps its upgrade button in sight.
void OfferToPresident(UIButton* button, bool isShown, bool isUsable = true) {
    if (!button) return;
    button->object()->setActive(isShown && GuildRules::OwnPosition() == KnightPosition::President);
    button->SetStateCustom(isUsable);
}

}  // namespace

std::vector<int> KnightSkillPanel::SkillIDs() const {
    std::vector<int> ids;
    for (const Row<BuffInformation>& skill : BuffData::GetKnightSkills()) ids.push_back(skill->id);
    return ids;
}

int KnightSkillPanel::RestPoint() const {
    return GuildRules::OwnGuild().GetRestKnightPoint(-1);
}

void KnightSkillPanel::UpdateSubUI() {
    const KnightInfo& guild = GuildRules::OwnGuild();
    const int level = guild.GetKnightSkillLevel(selectedID);
    OfferToPresident(learnBtn, level < 1);
    OfferToPresident(upgradeBtn, level > 0, level < BuffData::GetDataInfo(selectedID)->levelMax);
    OfferToPresident(resetAllBtn, true, !guild.knightSkills.empty());
}

void KnightSkillPanel::LearnSkill() {
    const Row<BuffInformation> skill = BuffData::GetDataInfo(selectedID);
    if (!skill) return;
    std::vector<Stuff> costs;
    if (skill->learnRefineType > 0) costs = RefineData::GetRefineRequire(*skill, skill->learnRefineType, 0);
    costs.emplace_back(ItemData::GetIDByUsage(ItemUsageType::KNIGHT_PT), skill->learnPoint);
    // Both cases send LEARN; only the wording differs.
    const std::string word = GuildRules::OwnGuild().IsLearnedKnightSkill(skill->id) ? "upgrade" : "learn";
    AskFor(LEARN, skill->id, "2_lobby_knightSkill_title_" + word,
           Caption::Get("2_lobby_knightSkill_msg_" + word, skill->GetName()), costs);
}

void KnightSkillPanel::ForgetAllSkill() {
    // NO_SKILL stands for all skills here and makes the redraw choose the first skill again.
    AskFor(FORGET, NO_SKILL, "2_lobby_guildSkill_title_forgetAll",
           Caption::Get("2_lobby_guildSkill_msg_forgetAll"), ConfiguredCosts("knight_skill_forgetRefine"));
}
