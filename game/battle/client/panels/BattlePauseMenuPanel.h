#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/client/data/ObservableBattleState.h"
#include "game/battle/client/playback/IBattleHost.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine
class UIButton;
class UIPopUp_;

namespace RBattleSystem::Client {

class BattlePlayer;
class BattleSpeedUp;
class BattleUnitAbilityInfoPanel;
class VellumBattleUnitController;

// The pause menu: time stands while it shows the quest and the units of one side, and offers the retreat.
class BattlePauseMenuPanel : public engine::Component {
  public:
    void Open();
    void Close();
    void Setup();
    void ShowAlly();
    void ShowEnemy();
    void OpenAbilityPanel(int unitIndex);
    void ClickRetreat();

    int CurrentWave() const;  // from 1
    int TotalWave() const;

  private:
    void ShowQuest() const;
    void ShowUnits(const std::vector<ShownUnit>& units);
    void SetupUnit(VellumBattleUnitController& widget, const ObservableBattleUnitData& unitData) const;
    void Retreat();

    engine::Ref<engine::Label> areaNameLabel, stageNameLabel, stageSubNameLabel, winConditionLabel, waveLabel;
    // A side with more units than these gets copies of the last one.
    std::vector<engine::Ref<VellumBattleUnitController>> unitList;
    engine::Ref<engine::Grid> unitGrid;
    engine::Ref<engine::ScrollView> unitScrollView;
    engine::Ref<BattleSpeedUp> battleSpeedUp;
    engine::Ref<IBattleHost> battleController;
    engine::Ref<BattlePlayer> battlePlayer;
    std::string heroineTitleEmptyKey = "2_title_orig_empty";
    engine::Ref<UIPopUp_> msgPopUp;
    engine::Ref<UIButton> showAllyButton, showEnemyButton;
    engine::Ref<BattleUnitAbilityInfoPanel> abilityInfoPanel;

    std::vector<ShownUnit> allyUnitDataList;  // the heroine first
    std::vector<ShownUnit> enemyUnitDataList;

    FIELDS(BattlePauseMenuPanel, Component, areaNameLabel, stageNameLabel, stageSubNameLabel,
           winConditionLabel, waveLabel, unitList, unitGrid, unitScrollView, battleSpeedUp, battleController,
           battlePlayer, heroineTitleEmptyKey, msgPopUp, showAllyButton, showEnemyButton, abilityInfoPanel)
    ACTIONS(Open, Close, ShowAlly, ShowEnemy, OpenAbilityPanel, ClickRetreat)
};

}  // namespace RBattleSystem::Client
