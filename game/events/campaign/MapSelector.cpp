/*
 * Lists the quests of one area and leaves the way into a chosen one to the host. After enabled()
 * has asked for the progress, ProcessSelectorUI draws the area, builds the list and ends the
 * initialisation. With an embedded questPrepareUI a choice is only marked and previewed until
 * TriggerSelectedQuest; without one it goes to the host at once.
 */
#include "game/events/campaign/MapSelector.h"

#include "game/quests/prepare/QuestPrepareUIForNormal.h"
#include "game/quests/selector/QuestSelectorQuest.h"
#include "game/ui/cards/OptionalWidgets.h"

void MapSelector::Setup(int areaID, SelectCallback _selectQuestCB) {
    specifyArea = areaID;
    selectQuestCB = std::move(_selectQuestCB);
    object()->setActive(true);
}

void MapSelector::enabled() {
    isInitializing = true;
    RequestProgress();
}

engine::Routine<> MapSelector::ProcessSelectorUI() {
    if (!isActive()) co_return;
    RefreshAreaUI(BattleAreaData::GetDataInfo(specifyArea).get());
    co_await SetupQuestList();
    isInitializing = false;
}

void MapSelector::RefreshQuestList() {
    if (isActive()) Run(SetupQuestList());
}

engine::Routine<> MapSelector::SetupQuestList() {
    co_await QuestSelector::SetupQuestList();
    if (!ForceSelectQuestAtSetupQuestList) co_return;
    Mark(nullptr);
    const QuestSelectorQuest* latest = nullptr;
    // The highest quest id wins: 3, 7, 5 gives 7. On a tie the later row is taken, and ids below 0
    // are passed over.
    for (const QuestSelectorQuest* row : QuestRows())
        if (row->questID >= (latest ? latest->questID : 0)) latest = row;
    if (latest) SelectQuest(latest->areaID, latest->questID);
}

std::vector<QuestSelectorQuest*> MapSelector::QuestRows() const {
    std::vector<QuestSelectorQuest*> rows;
    if (!questScrollView) return rows;
    for (const BaseScrollViewObject* row : questScrollView->GetObjects())
        if (auto* quest = row ? row->object()->get<QuestSelectorQuest>() : nullptr) rows.push_back(quest);
    return rows;
}

void MapSelector::SelectQuest(int areaID, int questID) {
    if (!questPrepareUI) return HandToHost(areaID, questID);
    for (QuestSelectorQuest* row : QuestRows())
        if (row->areaID == areaID && row->questID == questID) Mark(row);
    // When no row matches, the earlier selection stays and is previewed again.
    if (!selectedQuest) return;
    selectedQuest->CenterOnThis();
    questPrepareUI->Setup(selectedQuest->GetMapInfo(), {}, nullptr, std::nullopt);
}

void MapSelector::Mark(QuestSelectorQuest* row) {
    // Unmarking comes first, so that a row marked twice in succession ends up marked.
    if (selectedQuest) OptionalWidgets::Show(selectedQuest->isSelected, false);
    selectedQuest = row;
    if (row) OptionalWidgets::Show(row->isSelected, true);
}

void MapSelector::TriggerSelectedQuest() {
    if (!selectedQuest) return;
    selectedQuest->TriggerThis();
    HandToHost(selectedQuest->areaID, selectedQuest->questID);
}

void MapSelector::HandToHost(int areaID, int questID) {
    // The host gets the ordinary way in as a call that it may make or leave. The call must name
    // QuestSelector's version: the override could lead back here and ask the host again.
    selectQuestCB(areaID, questID,
                  Choice(this, [this](int area, int quest) { QuestSelector::SelectQuest(area, quest); }));
}
