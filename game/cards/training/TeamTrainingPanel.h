#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "game/cards/training/TrainingPlan.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class Label;
}

class DataSource;
class TeamTrainingUpgradeObject;
class TrainingBattle;
class UIButton;
class UIItem;
class VellumSpiritGatherEffect;

// Team training: the player plans steps for the abilities of all cards and then confirms them, while the team
// fights the battle of the present layer behind it.
class TeamTrainingPanel : public UIViewFlow {
  public:
    void Refresh(bool refreshBattle);  // drops the plan
    void UpgradeReset();
    void Auto();
    void Confirm();

    void created() override;
    void enabled() override;

  private:
    void ShowPlan();
    void RefreshButtons();
    void PlayGatherEffect();

    std::vector<engine::Ref<TeamTrainingUpgradeObject>> upgradeObjectList;
    engine::Ref<UIItem> consumeItemUI, consumeItemPredictUI;
    engine::Ref<engine::Label> consumePredictOwnLabel;
    glm::vec4 consumePredictOwnLabelModifiedColor{1, 0, 0, 1};
    engine::Ref<DataSource> resultDataSource;
    engine::Ref<engine::Label> levelLabel;  // the layer
    engine::Ref<UIButton> resetButton, confirmButton, autoButton;
    engine::Ref<TrainingBattle> battle;
    engine::Ref<VellumSpiritGatherEffect> SpiritGatherEffect;

    glm::vec4 consumePredictOwnLabelNormalColor{1};  // its own
    TrainingPlan plan;                               // one ability for each row
    int consumeItemID = -1;
    bool isWaiting = false;  // for the server

    FIELDS(TeamTrainingPanel, UIViewFlow, consumeItemUI, consumeItemPredictUI, consumePredictOwnLabel,
           consumePredictOwnLabelModifiedColor, resultDataSource, levelLabel, upgradeObjectList, resetButton,
           confirmButton, autoButton, battle, SpiritGatherEffect)
    ACTIONS(UpgradeReset, Auto, Confirm)
};
