/*
 * Fills the quest panel with names, turn limit, win and star conditions, and keeps its turn number
 * current. Setup has to run first, because a panel enabled before that closes itself again;
 * UpdateTurn then shows it with each new number. Both condition lists go through listConditions,
 * which differs only in the callback that fills a row.
 */
#include "game/battle/legacy/screen/BattleInfoPanel.h"

#include "engine/base/Text.h"
#include "engine/widgets/Container.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/ConditionUIStar.h"
#include "game/ui/cards/ConditionUIWin.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIButton.h"

using OptionalWidgets::Write;

namespace {

// Brings a list to the needed length and keeps its rows for the next call. After a quest with
// three conditions, one with two fills the first two rows and hides the third.
template <class Condition, class Fill>
void listConditions(std::vector<engine::Ref<Condition>>& rows, Condition* module, engine::Container* table,
                    size_t count, Fill fill) {
    // Without a template row or a table there is nowhere to build the list, so it is left out.
    if (!module || !table) return;
    while (rows.size() < count)
        rows.emplace_back(engine::copyObject(module->object(), table->object())->template get<Condition>());
    for (size_t idx = 0; idx < rows.size(); idx++) {
        if (idx < count) fill(*rows[idx], static_cast<int>(idx));
        rows[idx]->object()->setActive(idx < count);
    }
    // The layout follows the switching on and off, so that it works with the final set of rows.
    table->layOut();
}

// The quests' own texts speak of seconds, as the lane battle counts. Here the same limits are turns.
std::string conditionInTurns(const std::string& key, int turns) {
    return engine::compose(Caption::Get(key), turns);
}

void showWinCondition(ConditionUIWin& row, int idx, const BattleMapInformation& quest) {
    // The row's ordinary text is set first and then replaced for conditions about time; the others
    // keep it.
    row.Setup(idx, quest);
    const WinCondition condition = quest.winType[idx];
    if (!isAboutTime(condition)) return;
    // The caption's key ends in the condition's number, so the condition with value 3 would read
    // "4_battle_winCon_3".
    const std::string key = "4_battle_winCon_" + std::to_string(static_cast<int>(condition));
    row.condition->setText(conditionInTurns(key, quest._winParam.at(idx).at(0)));
}

void showStarCondition(ConditionUIStar& row, int idx, const BattleMapInformation& quest) {
    row.Setup(idx, quest, quest.IsGotStar(idx));
    const std::vector<int>* limit = quest.GetStarCondition(idx);
    // A limit that is missing or empty leaves the ordinary text in place, since front() needs at
    // least one value.
    if (quest.starType[idx] == StarCondition::PassedInTurns && limit && !limit->empty())
        row.condition->setText(conditionInTurns("4_battle_starCon_3", limit->front()));
}

}  // namespace

void BattleInfoPanel::Setup(const BattleMapInformation& mapInfo) {
    const Row<BattleAreaInformation> area = BattleAreaData::GetDataInfo(mapInfo.areaID);
    Write(areaName, area ? area->GetName() : "");
    Write(questSubName, mapInfo.GetSubName());
    Write(questName, mapInfo.GetName());
    // A negative limit means none, as in IsOutOfTurns, and shows a caption instead of a number.
    Write(maxTurn,
          mapInfo.maxTurn < 0 ? Caption::Get("2_lobby_btSettle_noTurn") : std::to_string(mapInfo.maxTurn));
    listConditions(winList, winCondModule.get(), winCondTable, mapInfo.winType.size(),
                   [&](ConditionUIWin& row, int idx) { showWinCondition(row, idx, mapInfo); });
    listConditions(starList, starCondModule.get(), starCondTable, mapInfo.starType.size(),
                   [&](ConditionUIStar& row, int idx) { showStarCondition(row, idx, mapInfo); });
    // The button's state follows the quest, which may forbid retreat.
    if (retreatBtn) retreatBtn->SetStateCustom(!mapInfo.cantRetreat);
    _isInitialize = true;
}

void BattleInfoPanel::UpdateTurn(int _nowTurn) {
    Write(nowTurn, std::to_string(_nowTurn));
    object()->setActive(true);
}

void BattleInfoPanel::RetreatBattle() {
    // Without a running controller the button does nothing.
    if (TurnBaseBattleController::Instance) TurnBaseBattleController::Instance->RetreatBattle();
}

void BattleInfoPanel::Close() {
    object()->setActive(false);
}

void BattleInfoPanel::enabled() {
    // The flag is set at the end of Setup and never cleared here, so a filled panel may be closed
    // and shown again freely.
    if (!_isInitialize) Close();
}
