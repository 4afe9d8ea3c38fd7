/*
 * Declares the row that plans upgrades of a single ability. The plan holds the levels and costs,
 * the widgets only mirror it, and the two events report each planned step and each reset to
 * whoever listens.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/expedition/collection/CollectionPlan.h"

class UIButton;
class UIItem;

// One ability of the collection: its level, what the planned steps make of it, and what they cost.
class ExpeditionCollectionUpgradeObject : public engine::Component {
  public:
    AbilityType abilityType = AbilityType::HP;

    void SetExpedition(int expedition, AbilityType abilityType);
    bool CanUpgrade() const { return plan.CanUpgrade(); }
    // False if the plan refuses the step; then nothing is redrawn and no callback runs.
    bool Upgrade();  // plans one more step
    void ClickUpgrade() { Upgrade(); }
    void ResetUpgrade();
    void UpdateContent();

  private:
    void ShowCost();
    std::string ValueAt(int level) const;

    // The code checks several of these references before use, so a layout may leave those widgets
    // out.
    engine::Ref<engine::Label> titleLabel, levelLabel, abilityValueLabel, beforeValueLabel, afterValueLabel;
    engine::Ref<engine::Label> consumeNeedLabel, consumeTotalLabel, consumeOwnLabel;
    engine::Ref<engine::Object> lvMaxLayoutObject, normalLayoutObject;
    engine::Ref<UIItem> consumeItemOwnUI;
    engine::Ref<UIButton> upgradeButton;
    glm::vec4 levelLabelModifiedColor{0, 1, 0, 1}, consumeNeedLabelFaultColor{1, 0, 0, 1};
    glm::vec4 ownLabelNormalColor{1}, ownLabelFaultColor{1, 0, 0, 1};
    engine::Event<ExpeditionCollectionUpgradeObject*, int> upgradeCallback;  // with the planned level
    engine::Event<ExpeditionCollectionUpgradeObject*> resetCallback;

    // White until the first SetExpedition reads the real colours from the labels.
    glm::vec4 levelLabelNormalColor{1}, consumeNeedLabelNormalColor{1};  // the labels' own
    bool isInitialized = false;
    // Replaced by each SetExpedition, which drops the steps planned so far.
    CollectionPlan plan;

    FIELDS(ExpeditionCollectionUpgradeObject, Component, titleLabel, levelLabel, levelLabelModifiedColor,
           lvMaxLayoutObject, abilityValueLabel, normalLayoutObject, beforeValueLabel, afterValueLabel,
           consumeNeedLabel, consumeNeedLabelFaultColor, consumeTotalLabel, consumeOwnLabel, consumeItemOwnUI,
           ownLabelNormalColor, ownLabelFaultColor, upgradeButton, upgradeCallback, resetCallback)
    ACTIONS(ClickUpgrade)
};
