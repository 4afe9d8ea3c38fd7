#pragma once

#include "game/guild/skills/LearnableSkillRow.h"

class BattleBuff;

// A skill of the player's guild, with the level that the guild has reached.
class KnightSkillObject : public LearnableSkillRow {
  public:
    void Setup(int skillID, int index, ClickCallback clickCB) override;

  private:
    engine::Ref<BattleBuff> info;
    engine::Ref<engine::Label> level_title, level_content;

    FIELDS(KnightSkillObject, LearnableSkillRow, info, level_title, level_content)
};
