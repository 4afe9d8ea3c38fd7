/*
 * Declares a row that keeps no plan of its own: a click goes out through upgradeCallback, and the
 * owner changes the plan and calls UpdateContent to show the result.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/cards/training/TrainingPlan.h"

class UIButton;

// The row of one ability in team training.
class TeamTrainingUpgradeObject : public engine::Component {
  public:
    // TeamTrainingPanel reads this to look up the level for the row's entry in the plan.
    AbilityType abilityType = AbilityType::HP;
    // Set by TeamTrainingPanel in its created method.
    engine::Handler<> upgradeCallback;  // the player wants one step more

    static std::string CalcualteAbilityValueString(int level, AbilityType type);

    // The ability should be one of plan.abilities, since the stock left is worked out from those.
    void UpdateContent(const TrainingPlan& plan, const TrainingPlan::Ability& ability);
    void ClickUpgrade() { upgradeCallback(); }

  private:
    void ReadNormalColors();
    void ShowStep(const TrainingPlan& plan, const TrainingPlan::Ability& ability);

    engine::Ref<engine::Label> levelLabel;
    engine::Ref<engine::Object> lvMaxLayoutObject, normalLayoutObject;  // with and without a full layer
    engine::Ref<engine::Label> abilityValueLabel, beforeValueLabel, afterValueLabel;
    // In this order: the price of the next step, the cost of all planned steps, and the stock left
    // after the whole plan.
    engine::Ref<engine::Label> consumeNeedLabel, consumeTotalLabel, consumeOwnLabel;
    engine::Ref<UIButton> upgradeButton;
    glm::vec4 levelLabelModifiedColor{0, 1, 0, 1}, consumeNeedLabelFaultColor{1, 0, 0, 1};

    // The labels' own
    glm::vec4 levelLabelNormalColor{1}, consumeNeedLabelNormalColor{1}, consumeOwnLabelNormalColor{1};
    // Turns true at the first UpdateContent, which fills the three colours above.
    bool isInitialized = false;

    FIELDS(TeamTrainingUpgradeObject, engine::Component, abilityType, levelLabel, levelLabelModifiedColor,
           lvMaxLayoutObject, abilityValueLabel, normalLayoutObject, beforeValueLabel, afterValueLabel,
           consumeNeedLabel, consumeNeedLabelFaultColor, consumeTotalLabel, consumeOwnLabel, upgradeButton)
    ACTIONS(ClickUpgrade)
};
