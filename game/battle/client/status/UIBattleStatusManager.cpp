/*
 * Shows and hides the overlay and, inside it, the list of one combatant's buffs. SetShown records
 * each change in the static IsShow, from which started sets the next overlay's visibility.
 */
#include "game/battle/client/status/UIBattleStatusManager.h"

#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "game/battle/core/BattleUnitData.h"
#include "game/battle/core/BuffManager.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIBattleStatusManager::started() {
    // BuffObject is the pattern that ShowAll copies for its rows, not a row itself.
    OptionalWidgets::Show(BuffObject, false);
    object()->setActive(IsShow);
}

void UIBattleStatusManager::SetShown(bool isShown) {
    IsShow = isShown;
    object()->setActive(isShown);
}

void UIBattleStatusManager::ShowBuff(const BattleUnitData& data) {
    OptionalWidgets::Show(BuffList, true);
    UIBuffInfo::ShowAll(BuffManager::GetInstance().GetBuff(data.OwnerID()), listObjs, *BuffObject, *BuffGrid);
    if (auto* view = BuffGrid->object()->parent()->get<engine::ScrollView>()) view->resetPosition();
}

void UIBattleStatusManager::CloseBuff() {
    OptionalWidgets::Show(BuffList, false);
}
