/*
 * Fills a row with a guild skill's buff, points and level, taking the level from the player's own
 * guild.
 */
#include "game/guild/skills/KnightSkillObject.h"

#include "engine/base/Text.h"
#include "game/battle/client/status/BattleBuff.h"
#include "game/guild/GuildRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/ui/cards/OptionalWidgets.h"

void KnightSkillObject::Setup(int id, int index, ClickCallback onClick) {
    const Row<BuffInformation> skill = BuffData::GetDataInfo(id);
    const int level = GuildRules::OwnGuild().GetKnightSkillLevel(id);
    clickCB = std::move(onClick);
    if (info) info->Setup(skill, nullptr);
    ShowStanding(id, index, skill->learnPoint, level > 0);
    OptionalWidgets::Write(
        level_title, Caption::Get(level > 0 ? "2_lobby_knightSkill_level" : "2_lobby_knightSkill_levelMax"));
    // Level 2 of 5 reads "2/5"; at level 0, a skill not yet learned, just the maximum "5" is
    // shown, under the other title.
    OptionalWidgets::Write(
        level_content,
        engine::compose("{0}{1}", level > 0 ? std::to_string(level) + "/" : "", skill->levelMax));
}
