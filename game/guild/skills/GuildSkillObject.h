#pragma once

#include "game/battle/client/BorrowedWidgets.h"
#include "game/guild/skills/LearnableSkillRow.h"
#include "game/masterdata/skills/SkillData.h"

namespace engine {
class Sprite;
}

class UISkillInfo;

// A commander skill, which is the player's own and none of the guild's: in the lobby's panel, and with its
// cooldown in the picker of a battle.
class GuildSkillObject : public LearnableSkillRow, public BattleSkillRow {
  public:
    int SP = 0;  // that it costs

    void Setup(int skillID, int index, ClickCallback clickCB) override;
    void Setup(Row<SkillInformation> skill, int level, engine::Handler<int> clickCB, int index) override;
    void ClickThisWithIndex();

    void frame() override;

  private:
    void ShowSkill(Row<SkillInformation> skill, int level, int index);

    engine::Ref<UISkillInfo> info;
    engine::Ref<engine::Label> CDLabel, SPLabel;
    engine::Ref<engine::Sprite> CDSprite;

    Row<SkillInformation> skillInfo;
    int index = -1;
    engine::Handler<int> clickCBWithIndex;

    FIELDS(GuildSkillObject, LearnableSkillRow, info, CDLabel, CDSprite, SPLabel)
    ACTIONS(ClickThisWithIndex)
};
