#pragma once

#include <string>
#include <vector>

#include "game/masterdata/records/Stuff.h"
#include "game/net/ServerAPI.h"
#include "game/social/ListFill.h"
#include "game/ui/screens/UIViewFlow.h"

class LearnableSkillRow;
class UIButton;

// What the panels of commander skills and of guild skills share: a list with one chosen skill, the points
// that are left, and changes that are paid for in the cost dialog.
class SkillLearningPanel : public UIViewFlow {
  public:
    void enabled() override;
    void Close() override;

  protected:
    enum ChangeType { LEARN = 0, FORGET = 1 };
    static constexpr int NO_SKILL = -1;

    virtual std::vector<int> SkillIDs() const = 0;
    virtual int RestPoint() const = 0;
    virtual void UpdateSubUI() = 0;  // the buttons
    virtual void Send(ChangeType type, int skillID, ServerAPI::callback_sro cb) const = 0;

    // Sends the change once the player has agreed to the costs. After one for no skill, the first is chosen.
    void AskFor(ChangeType type, int skillID, const std::string& titleKey, const std::string& message,
                const std::vector<Stuff>& costs);
    static std::vector<Stuff> ConfiguredCosts(const std::string& refineTypeKey);

    engine::Ref<UIButton> learnBtn;
    int selectedID = NO_SKILL;

  private:
    engine::Routine<> InitializeUI();
    void ClickSkillCB(LearnableSkillRow* row);
    void ShowChosen();

    engine::Ref<engine::Label> point;
    engine::Ref<LearnableSkillRow> selectSkill_subUI;
    engine::Ref<BaseScrollView> scrollView;
    bool isListToTop = true;
    ListFill listing;

    FIELDS(SkillLearningPanel, UIViewFlow, point, selectSkill_subUI, learnBtn, scrollView)
};
