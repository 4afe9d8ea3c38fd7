#include "game/social/tasks/UITask.h"

#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/speedaccess/SpeedAccessCard.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/tasks/TaskCommand.h"
#include "game/social/tasks/TaskRewards.h"
#include "game/social/tasks/UITaskPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/effects/time/UIReciprocal.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"

// The tasks of a tab, the history, and the places where a task can be done.

using OptionalWidgets::Show;

engine::Routine<> UITaskPanel::ShowList() {
    const Hold overlay = UILoading::Open();
    const TaskType tab = TakeTab();
    const TaskListing listed = TaskListing::OfTab(tab, cardID, NeedGroupTask(tab));
    prevCompleteList.clear();
    Show(receiveHistoryBtn, tab == TaskType::NoLimit);
    Show(receiveAllBtn, tab != TaskType::Retrieve);
    Show(groupRoot, !listed.group.empty());
    if (groupInfoLabelBtn) groupInfoLabelBtn->ForceClose();
    SetReciprocal();

    const auto setup = [this, tab](int, const TaskListing::Entry& entry, BaseScrollViewObject* row,
                                   bool& res) {
        res = SetupRow(row, entry, Order(), tab != TaskType::NoLimit);
    };
    scrollView->SetSort(NumericNameOrder{.isAscending = Order() == SortOrder::ASCENDING});
    co_await scrollView->ShowList(listed.rows, setup, {}, ToStartIf(isFirstTime));
    scrollView->SetEmptyHint(scrollView->counter(),
                             Caption::Get("2_lobby_task_empty_" + engine::enumName(tab)));
    if (!listed.group.empty()) co_await ShowGroup(listed.group);

    if (receiveAllBtn) receiveAllBtn->SetStateCustom(!prevCompleteList.empty());
    if (scrollView->counter() > 0) isFirstTime = false;
    if (std::exchange(isPreSelect, false)) CentreOnPreset();
}

TaskType UITaskPanel::TakeTab() {
    if (!uiTab) return selectTab;
    if (isPreSelect && selectTab != TaskType::None) {
        uiTab->activeTab = TaskInformation::GetType(selectTab);
        uiTab->RefreshTabSelection();
    }
    return TaskInformation::GetType(uiTab->activeTab);
}

SortOrder UITaskPanel::Order() const {
    return uiTab ? uiTab->order : SortOrder::ASCENDING;
}

bool UITaskPanel::NeedGroupTask(TaskType tab) const {
    return groupRoot && groupView && (tab == TaskType::Daily || tab == TaskType::Weekly);
}

void UITaskPanel::SetReciprocal() {
    Show(dailyTask_reciprocal, TaskListing::HasUnreceived(TaskType::Daily));
    Show(weeklyTask_reciprocal, TaskListing::HasUnreceived(TaskType::Weekly));
}

UITask* UITaskPanel::SetupRow(BaseScrollViewObject* row, const TaskListing::Entry& entry, SortOrder order,
                              bool showReceived) {
    UITask* task = UITask::On(row, entry.task->id);
    if (!task) return nullptr;
    task->showReceived = showReceived;
    task->receiveCB = {this, &UITaskPanel::ReceiveTaskCB};
    task->retrieveCB = {this, &UITaskPanel::RetrieveTaskCB};
    task->askQuestCB = {this, &UITaskPanel::ShowSpeedAccess};
    bool canReceive = false;
    if (!task->Initialize(entry.task, order, entry.countLogIndex, canReceive)) return nullptr;
    if (canReceive && entry.countLogIndex < 0) prevCompleteList.push_back(entry.task->id);
    return task;
}

engine::Routine<> UITaskPanel::ShowGroup(Rows<TaskInformation> tasks) {
    CountedItem counted;
    const auto setup = [&](int, const Row<TaskInformation>& task, BaseScrollViewObject* row, bool& res) {
        const UITask* shown = SetupRow(row, {task}, Order(), true);
        if ((res = shown)) counted.Add(*shown, task->param1);
    };
    groupView->SetSort(BaseScrollView::SortByNumericNameAscending);
    co_await groupView->ShowList(std::move(tasks), setup);
    counted.Show(groupConditionItem, groupFinalTaskProgress);
}

void UITaskPanel::CentreOnPreset() {
    for (const auto& row : scrollView->GetObjects())
        if (const auto* task = row->object()->get<UITask>();
            task && task->taskID == selectTaskID && row->object()->isActive())
            return row->CenterOnThis();
}

// -- History --

void UITaskPanel::ReceiveHistory() {
    Show(historyUI, true);
    if (!historyScrollView) return;
    const auto setup = [this](int, const Row<TaskInformation>& task, BaseScrollViewObject* row, bool& res) {
        res = SetupRow(row, {task}, SortOrder::DESCENDING, true);
    };
    historyScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    historyListing.Start(historyScrollView->ShowList(TaskListing::History(), setup, {}, ScrollTarget::Start));
}

void UITaskPanel::CloseHistory() {
    Show(historyUI, false);
}

// -- Where to go --

void UITaskPanel::ShowSpeedAccess(const IDs& areaIDs, const IDs& questIDs) {
    if (!speedAccessUI || areaIDs.empty()) return;
    const auto go = [this](const CommandData& command) {
        const CommandData destination = command;
        CloseSpeedAccess();
        LobbyMode::instance()->CloseAllUI();
        CommandManager::Execute(destination);
    };
    const auto setup = [go](int index, const CommandData& place, BaseScrollViewObject* row, bool& res) {
        auto* card = row->object()->get<SpeedAccessCard>();
        if (!(res = card)) return;
        card->Setup({.UID = std::to_string(index), .command = place}, go);
    };
    Show(speedAccessUI, true);
    speedAccessScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    placesListing.Start(speedAccessScrollView->ShowList(TaskCommand::Places(areaIDs, questIDs), setup, {},
                                                        ScrollTarget::Start));
}

void UITaskPanel::CloseSpeedAccess() {
    Show(speedAccessUI, false);
}
