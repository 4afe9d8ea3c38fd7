#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/battle/client/data/AssetDepot.h"
#include "game/battle/client/data/ObservableBattleState.h"
#include "game/battle/client/status/UIBuffInfo.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine
class UIBattleStatus;
class UIButton;

namespace RBattleSystem::Client {

// One unit of the paused battle in detail: its figure, its values and its buffs. It steps through the allies,
// or through the enemies of the wave.
class BattleUnitAbilityInfoPanel : public engine::Component {
  public:
    // `shown` tells who is on the field; their values are those of the simulation.
    void Open(const ObservableBattleState& shown, const Data::BattleState* currentBattleState, int unitIndex);
    void Close() { object()->setActive(false); }
    void ShowAlly() { ShowSide(allies); }
    void ShowEnemy() { ShowSide(enemies); }
    void NextUnit() { Step(1); }
    void LastUnit() { Step(-1); }
    void Setup(const Data::BattleUnit& unitData);

  private:
    using Units = std::vector<std::shared_ptr<const Data::BattleUnit>>;

    void ShowSide(const Units& side);
    void Step(int by);
    void ShowFigure(const Data::BattleUnit& unit);
    engine::Object* CreateFigure(const Data::BattleUnit& unit) const;

    engine::Ref<UIButton> allyButton, enemyButton;
    engine::Ref<engine::Object> spineRoot;
    std::string spineAnimationName = "idle_f";
    int spineSortingOrder = 0;
    engine::Ref<UIBattleStatus> unitStatusUI;
    engine::Ref<UIBuffInfo> buffPrefab;
    engine::Ref<engine::ScrollView> buffScrollView;
    engine::Ref<engine::Grid> buffGrid;
    engine::Ref<IAssetDepot> assetDepot;

    Units allies, enemies;
    Units unitDataList;  // one of the two
    int currentIndex = 0;
    int forceUnitIndex = -1;  // the unit to begin with
    UIBuffInfo::List buffObjectList;
    // By bundle with asset, and by owner: each player's main character has looks of her own.
    std::map<std::pair<std::string, std::shared_ptr<const UserInfo>>, engine::Ref<engine::Object>>
        bundleAsset_spineDic;
    engine::Ref<engine::Object> currentSpineObject;

    FIELDS(BattleUnitAbilityInfoPanel, Component, allyButton, enemyButton, spineRoot, spineAnimationName,
           spineSortingOrder, unitStatusUI, buffPrefab, buffScrollView, buffGrid, assetDepot)
    ACTIONS(Close, ShowAlly, ShowEnemy, NextUnit, LastUnit)
};

}  // namespace RBattleSystem::Client
