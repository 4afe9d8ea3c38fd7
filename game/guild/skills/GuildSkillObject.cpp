/*
 * Shows one commander skill with its cost, standing and cooldown. Both Setup overloads store their
 * own click handler and meet in ShowSkill, which fills the widgets and ends with a first frame().
 * Each call of frame() reads the cooldown anew. ClickThisWithIndex reports the row's index, while
 * the inherited click uses the other handler.
 */
#include "game/guild/skills/GuildSkillObject.h"

#include "engine/widgets/Sprite.h"
#include "game/cards/skills/UISkillInfo.h"
#include "game/guild/GuildHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

void GuildSkillObject::Setup(int id, int place, ClickCallback onClick) {
    clickCB = std::move(onClick);
    ShowSkill(SkillData::GetDataInfo(id), place, place);
}

void GuildSkillObject::Setup(Row<SkillInformation> skill, int level, engine::Handler<int> onClick,
                             int place) {
    clickCBWithIndex = std::move(onClick);
    ShowSkill(std::move(skill), level, place);
}

void GuildSkillObject::ShowSkill(Row<SkillInformation> skill, int level, int place) {
    const UserInfo& profile = *ClientData::instance().myProfile;
    skillInfo = std::move(skill);
    index = place;
    SP = skillInfo->mpCost;
    if (info) {
        info->skillInfo = skillInfo;
        info->Setup(nullptr, profile.GetGuildMasterCardData(), profile.GetGuildMasterCardInfo(),
                    {.learnLV = 1, .id = skillInfo->id}, level, false);
    }
    OptionalWidgets::Write(SPLabel, std::to_string(SP));
    // Sets skillID, which frame() needs for the cooldown, so it has to come first.
    ShowStanding(skillInfo->id, index, skillInfo->learnPoint, profile.IsLearnedGuildSkill(skillInfo->id));
    frame();
}

void GuildSkillObject::frame() {
    if (!CDSprite || !skillInfo) return;
    const int turns = guildHooks.GetColdDownTime(skillID);
    // With 2 turns left of a cooldown of 5 the fill is 0.4; a skill without a cooldown gets 0,
    // which avoids dividing by zero.
    CDSprite->setFillAmount(skillInfo->cd > 0 ? static_cast<float>(turns) / static_cast<float>(skillInfo->cd)
                                              : 0);
    OptionalWidgets::Write(CDLabel, turns < 1 ? "" : Caption::Get("2_lobby_guildSkill_object_turn", turns));
}

void GuildSkillObject::ClickThisWithIndex() {
    clickCBWithIndex(index);
    ClientData::instance().SetCurrentCombatGuildSkill(skillID);
    UpdateSelectState(true);
}
