/*
 * Shows one unit at a time out of two lists, taking from the displayed battle who is on the field
 * and from the simulation what their values are. Open fills both lists, notes the wanted unit and
 * presses the tab of its side; ShowSide then finds that unit and Setup draws it. Stepping moves
 * around the list last chosen. Figures are built once for each look and owner, then hidden and
 * shown again as needed.
 */
#include "game/battle/client/panels/BattleUnitAbilityInfoPanel.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/motion/skeleton/SkeletonRenderer.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/scene/UnitFigure.h"
#include "game/battle/client/status/UIBattleStatus.h"
#include "game/battle/core/BuffManager.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

namespace RBattleSystem::Client {

void BattleUnitAbilityInfoPanel::Open(const ObservableBattleState& shown,
                                      const Data::BattleState* currentBattleState, int unitIndex) {
    object()->setActive(true);
    allies.clear();
    enemies.clear();
    if (!currentBattleState) return;
    if (currentBattleState->heroineUnit) allies.push_back(currentBattleState->heroineUnit);
    for (const ShownUnit& unit : shown.units) {
        // Enemies of other waves are still listed among the shown units.
        if (unit->faction != 0 && unit->wave != shown.wave) continue;
        // Both lists use the same index. A unit which the simulation doesn't hold yet is left out
        // instead of being read past the end.
        if (unit->idx < std::ssize(currentBattleState->units))
            (unit->faction == 0 ? allies : enemies).push_back(currentBattleState->units[unit->idx]);
    }

    const Data::BattleUnit* first = currentBattleState->GetUnit(unitIndex);
    if (!first) return;
    // Has to be set before the click, since ShowSide uses it up.
    forceUnitIndex = unitIndex;
    const bool isAlly = first->Faction() == 0;
    if (UIButton* tab = isAlly ? allyButton : enemyButton) return tab->clicked();
    ShowSide(isAlly ? allies : enemies);
}

void BattleUnitAbilityInfoPanel::ShowSide(const Units& side) {
    unitDataList = side;
    if (side.empty()) return;
    // Taken out and reset to -1 in one step, so that a later press of a tab doesn't jump back to
    // this unit. If the wanted unit isn't on this side, the first one is shown.
    const auto forced =
        std::ranges::find(side, std::exchange(forceUnitIndex, -1), &Data::BattleUnit::actorIndex);
    currentIndex = forced == side.end() ? 0 : static_cast<int>(forced - side.begin());
    Setup(*side[currentIndex]);
}

void BattleUnitAbilityInfoPanel::Step(int by) {
    const int count = static_cast<int>(unitDataList.size());
    if (count < 2) return;
    // Adding the count keeps the sum from going negative. With 4 units, a step back from 0 gives
    // (0 + 4 - 1) % 4 = 3, and a step on from 3 gives 0.
    currentIndex = (currentIndex + count + by) % count;
    Setup(*unitDataList[currentIndex]);
}

void BattleUnitAbilityInfoPanel::Setup(const Data::BattleUnit& unitData) {
    // Comes before the check of the data, because the figure doesn't depend on it.
    ShowFigure(unitData);
    if (!unitData.data) return;
    if (unitStatusUI)
        unitStatusUI->Setup(unitData.data, ObservableBattleUnitData::IsHeroineIndex(unitData.actorIndex));
    if (!buffGrid || !buffPrefab) return;
    std::vector<Buff> buffs;  // the fallen have none
    // Buffs are looked up by owner, side and position, not by the unit itself.
    if (unitData.IsAlive())
        buffs =
            BuffManager::GetInstance().GetBuff(unitData.data->OwnerID(), unitData.Faction(), unitData.Pos());
    UIBuffInfo::ShowAll(buffs, buffObjectList, *buffPrefab, *buffGrid);
    if (buffScrollView) buffScrollView->resetPosition();
}

void BattleUnitAbilityInfoPanel::ShowFigure(const Data::BattleUnit& unit) {
    namespace Adapter = Data::MasterDataAdapter;
    // Hidden before the new one is shown. The two may be the same object, and the other order
    // would leave it hidden.
    OptionalWidgets::Show(currentSpineObject, false);
    if (!spineRoot) return;
    const auto [bundle, asset] = Adapter::GetUnitFigure(unit, Adapter::GetFigureID(unit));
    // A reference into the map, so the figure made below is stored at once. If none could be made,
    // the entry stays empty and the next showing tries again.
    engine::Ref<engine::Object>& figure = bundleAsset_spineDic[{bundle + asset, Adapter::GetUnitOwner(unit)}];
    if (!figure) figure = CreateFigure(unit);
    currentSpineObject = figure;
    OptionalWidgets::Show(figure, true);
}

// It moves although the game stands still.
engine::Object* BattleUnitAbilityInfoPanel::CreateFigure(const Data::BattleUnit& unit) const {
    engine::Object* figure =
        CreateUnitFigure(*assetDepot, unit, Data::MasterDataAdapter::GetFigureID(unit), *spineRoot);
    if (!figure) return nullptr;
    figure->setParent(spineRoot, engine::Placement::Reset);
    if (auto* skeleton = figure->getBelow<engine::Skeleton>(true); skeleton && skeleton->data()) {
        skeleton->usesRealTime = true;
        skeleton->renderer().sortingOrder = spineSortingOrder;
        // A skeleton without this animation is left as it is; otherwise the animation loops.
        if (skeleton->data()->findAnimation(spineAnimationName))
            skeleton->state()->setAnimation(0, spineAnimationName, true);
    }
    return figure;
}

}  // namespace RBattleSystem::Client
