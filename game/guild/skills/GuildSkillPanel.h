/*
 * Declares the panel for the player's own commander skills, which plugs its list, points, buttons
 * and server call into the shared learning panel.
 */
#pragma once

#include "game/guild/skills/SkillLearningPanel.h"

class TutorialPageTrigger;

// Where the player learns and forgets commander skills. (Those of the guild: KnightSkillPanel.)
class GuildSkillPanel : public SkillLearningPanel {
  public:
    void LearnSkill();
    void ForgetSkill();

    void created() override;

  private:
    std::vector<int> SkillIDs() const override;
    int RestPoint() const override;
    void UpdateSubUI() override;
    // Called once the costs are agreed to; skillID is the one fixed when AskFor opened the dialog.
    void Send(ChangeType type, int skillID, ServerAPI::callback_sro cb) const override {
        ServerAPI::ChangeGuildSkill(type, skillID, std::move(cb));
    }

    engine::Ref<UIButton> forgetBtn;
    engine::Ref<TutorialPageTrigger> helper;

    FIELDS(GuildSkillPanel, SkillLearningPanel, forgetBtn, helper)
    ACTIONS(LearnSkill, ForgetSkill)
};
