#pragma once

#include "game/guild/skills/SkillLearningPanel.h"

// The skills of the player's guild. Every member sees them; the president raises them level by level.
class KnightSkillPanel : public SkillLearningPanel {
  public:
    void LearnSkill();  // its first level or the next
    void ForgetAllSkill();

  private:
    std::vector<int> SkillIDs() const override;
    int RestPoint() const override;
    void UpdateSubUI() override;
    void Send(ChangeType type, int skillID, ServerAPI::callback_sro cb) const override {
        ServerAPI::ChangeKnightSkill(type, skillID, std::move(cb));
    }

    engine::Ref<UIButton> upgradeBtn, resetAllBtn;

    FIELDS(KnightSkillPanel, SkillLearningPanel, upgradeBtn, resetAllBtn)
    ACTIONS(LearnSkill, ForgetAllSkill)
};
