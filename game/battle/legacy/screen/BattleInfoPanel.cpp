#include "game/battle/legacy/screen/BattleInfoPanel.h"

#include "engine/widgets/Container.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/ConditionUIStar.h"
#include "game/ui/cards/ConditionUIWin.h"
#include "game/ui/effects/SetText.h"
#include "game/ui/screens/UIButton.h"

namespace {

template <class Condition, class Fill>
void listConditions(std::vector<engine::Ref<Condition>>& rows, Condition* module, engine::Container* table,
                    size_t count, Fill fill) {
    if (!module || !table) return;
    while (rows.size() < count)
        rows.emplace_back(engine::copyObject(module->object(), table->object())->template get<Condition>());
    for (size_t idx = 0; idx < rows.size(); idx++) {
        if (idx < count) fill(*rows[idx], static_cast<int>(idx));
        rows[idx]->object()->setActive(idx < count);
    }
    table->layOut();
}

}  // namespace

void BattleInfoPanel::Setup(const BattleMapInformation& mapInfo) {
    const Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(mapInfo.areaID);
    SetText(areaName, area ? area->GetName() : "");
    SetText(questSubName, mapInfo.GetSubName());
    SetText(questName, mapInfo.GetName());
    SetText(maxTurn, mapInfo.maxTurn < 0 ? Caption::Get("2_lobby_btSettle_noTurn") : std::to_string(mapInfo.maxTurn));
    listConditions(winList, winCondModule.get(), winCondTable, mapInfo.winType.size(),
                   [&](ConditionUIWin& row, int idx) { row.Setup(idx, mapInfo); });
    listConditions(starList, starCondModule.get(), starCondTable, mapInfo.starType.size(),
                   [&](ConditionUIStar& row, int idx) { row.Setup(idx, mapInfo, mapInfo.IsGotStar(idx)); });
    if (retreatBtn) retreatBtn->SetStateCustom(!mapInfo.cantRetreat);
    _isInitialize = true;
}

void BattleInfoPanel::UpdateTurn(int _nowTurn) {
    SetText(nowTurn, std::to_string(_nowTurn));
    object()->setActive(true);
}

void BattleInfoPanel::RetreatBattle() {
    if (TurnBaseBattleController::Instance) TurnBaseBattleController::Instance->RetreatBattle();
}

void BattleInfoPanel::Close() {
    object()->setActive(false);
}

void BattleInfoPanel::enabled() {
    if (!_isInitialize) Close();
}
