/*
 * Stops the battle clock and fills one grid of rows with the units of either side. Opening pauses,
 * then takes a snapshot of who is on the field from the battle player and shows the allies. Both
 * tabs draw into the same rows from that snapshot, so changing sides doesn't read the battle
 * again. Closing hides the panel and lets time run on. The retreat goes through a confirming
 * pop-up where there is one, and closes the menu before it ends the battle.
 */
#include "game/battle/client/panels/BattlePauseMenuPanel.h"

#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "game/battle/client/data/MasterDataAdapter.h"
#include "game/battle/client/hud/BattleSpeedUp.h"
#include "game/battle/client/hud/VellumBattleUnitController.h"
#include "game/battle/client/panels/BattleUnitAbilityInfoPanel.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace RBattleSystem::Client {

void BattlePauseMenuPanel::Open() {
    if (battleSpeedUp) battleSpeedUp->Pause();
    object()->setActive(true);
    Setup();
}

void BattlePauseMenuPanel::Close() {
    object()->setActive(false);
    if (battleSpeedUp) battleSpeedUp->Resume();
}

// The player counts its waves from 0, so its wave 1 is shown as 2. A result of 0 means that there
// is no player.
int BattlePauseMenuPanel::CurrentWave() const {
    return battlePlayer ? battlePlayer->CurrentWave() + 1 : 0;
}

// May be -1: the player answers so while it has no battle data.
int BattlePauseMenuPanel::TotalWave() const {
    return battlePlayer ? battlePlayer->TotalWave() : 0;
}

void BattlePauseMenuPanel::Setup() {
    ShowQuest();
    allyUnitDataList.clear();
    enemyUnitDataList.clear();
    if (battlePlayer) {
        const ObservableBattleState& status = battlePlayer->CurrentBattleStatus();
        // She is kept outside `units`, so she has to be added by herself.
        if (status.heroine) allyUnitDataList.push_back(status.heroine);
        for (const ShownUnit& unit : status.units) {
            if (unit->faction == 0) allyUnitDataList.push_back(unit);
            // `units` keeps the enemies of earlier waves too. In wave 1 those of wave 0 are still
            // there and must be left out.
            if (unit->faction != 0 && unit->wave == status.wave) enemyUnitDataList.push_back(unit);
        }
    }
    // With a button, its click has to lead to ShowAlly, because nothing else here fills the rows
    // then.
    showAllyButton ? showAllyButton->clicked() : ShowAlly();
}

void BattlePauseMenuPanel::ShowQuest() const {
    using OptionalWidgets::Write;
    // Without a map the labels are written empty, so that no text of an earlier quest stays.
    const Row<BattleMapInformation> map = battleController ? battleController->GetMap() : nullptr;
    Write(areaNameLabel, battleController ? battleController->GetAreaName() : "");
    Write(stageNameLabel, map ? map->GetName() : "");
    Write(stageSubNameLabel, map ? map->GetSubName() : "");
    Write(winConditionLabel, map ? map->GetWinConditionInfo(0) : "");
    Write(waveLabel, engine::compose(Caption::Get("4_battle_pause_wave"), CurrentWave(), TotalWave()));
}

void BattlePauseMenuPanel::ShowAlly() {
    ShowUnits(allyUnitDataList);
}

void BattlePauseMenuPanel::ShowEnemy() {
    ShowUnits(enemyUnitDataList);
}

void BattlePauseMenuPanel::ShowUnits(const std::vector<ShownUnit>& units) {
    // With 3 rows and 5 units, two copies are added. Without a grid or a first row to copy there
    // is no growth, and the units beyond the rows aren't shown.
    while (unitGrid && !unitList.empty() && unitList.size() < units.size()) {
        // Emptied first, so that the copy doesn't begin with the buff icons of another unit.
        unitList.back()->ClearBuffIcon();
        engine::Object* row = engine::copyObject(unitList.back()->object(), unitGrid->object());
        unitList.emplace_back(row->get<VellumBattleUnitController>());
    }
    // Surplus rows are hidden and kept for a longer list later.
    for (size_t i = 0; i < unitList.size(); i++) {
        unitList[i]->object()->setActive(i < units.size());
        if (i < units.size()) SetupUnit(*unitList[i], *units[i]);
    }
    if (unitGrid) {
        // The rows are already filled in list order, with the heroine in front.
        unitGrid->order = nullptr;
        unitGrid->layOut();
    }
    if (unitScrollView) unitScrollView->resetPosition();
}

void BattlePauseMenuPanel::SetupUnit(VellumBattleUnitController& widget,
                                     const ObservableBattleUnitData& unitData) const {
    const BattleUnitData* data = unitData.battleUnit->data.get();
    const std::shared_ptr<UserInfo> profile = ClientData::instance().myProfile;
    widget.object()->name = "Row" + std::to_string(unitData.idx);
    widget.Show(unitData, true);
    widget.SetName(Data::MasterDataAdapter::GetUnitName(
        data, unitData.IsHeroine(), profile ? profile->titleID : 0, heroineTitleEmptyKey));
    widget.SetLevel(data ? data->level : 1);
    widget.SetDetailButton(true);
    // The heroine counts as standing whatever her HP is. A fallen unit gets no state, and so no
    // buffs are looked up for it.
    const bool isStanding = battleController && (unitData.IsHeroine() || unitData.hp.Value() > 0);
    widget.ShowBuffs(isStanding ? battleController->GetCurrentBattleState() : nullptr);
    widget.ResetBuffScrollViewPosition();
}

// The index is that of the unit in the battle, not the place of its row.
void BattlePauseMenuPanel::OpenAbilityPanel(int unitIndex) {
    if (abilityInfoPanel && battlePlayer)
        abilityInfoPanel->Open(battlePlayer->CurrentBattleStatus(),
                               battleController ? battleController->GetCurrentBattleState() : nullptr,
                               unitIndex);
}

void BattlePauseMenuPanel::ClickRetreat() {
    if (!battleController) return;
    // With no pop-up to ask, the battle ends at once, and as a loss instead of a retreat.
    if (!msgPopUp) {
        Close();
        return battleController->TriggerBattleEndLose();
    }
    msgPopUp->Msg(Caption::Get("x_btSettle_info_retreat"),
                  Caption::Get("4_battle_retreat_" + battleController->GetMap()->teamType()),
                  UIPopUp_::Action(this, &BattlePauseMenuPanel::Retreat), UIPopUp_::Action());
}

void BattlePauseMenuPanel::Retreat() {
    // Closed first, so that the clock is released before the battle ends. ClickRetreat has already
    // checked the controller.
    Close();
    battleController->TriggerBattleEndRetreat();
}

}  // namespace RBattleSystem::Client
