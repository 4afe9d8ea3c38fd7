#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Container;
class Label;
}  // namespace engine
class BattleMapInformation;
class ConditionUIStar;
class ConditionUIWin;
class UIButton;

// Tells of the running quest: its turn and what wins it and its stars. It holds the only way to retreat.
class BattleInfoPanel : public engine::Component {
  public:
    void Setup(const BattleMapInformation& mapInfo);
    void UpdateTurn(int _nowTurn);  // and shows the panel
    bool IsInitialize() const { return _isInitialize; }
    void RetreatBattle();
    void Close();

    void enabled() override;

  private:
    engine::Ref<engine::Label> areaName, questSubName, questName, nowTurn, maxTurn;
    engine::Ref<engine::Container> winCondTable, starCondTable;
    engine::Ref<ConditionUIWin> winCondModule;
    engine::Ref<ConditionUIStar> starCondModule;
    engine::Ref<UIButton> retreatBtn;
    bool _isInitialize = false;
    std::vector<engine::Ref<ConditionUIWin>> winList;
    std::vector<engine::Ref<ConditionUIStar>> starList;

    FIELDS(BattleInfoPanel, Component, areaName, questSubName, questName, nowTurn, maxTurn, winCondTable,
           starCondTable, winCondModule, starCondModule, retreatBtn)
    ACTIONS(RetreatBattle, Close)
};
