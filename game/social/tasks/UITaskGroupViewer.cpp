/*
 * Lists tasks inside a host screen, and lists them again at each task update while it is enabled.
 * Init stores the tasks and callbacks and draws; ShowList hands the callbacks to the rows and
 * gathers the ids that can be received. Receive-all sends those ids, and success draws the list
 * again.
 */
#include "game/social/tasks/UITaskGroupViewer.h"

#include "game/social/tasks/TaskRewards.h"
#include "game/social/tasks/UITask.h"
#include "game/social/tasks/UITaskPanel.h"

void UITaskGroupViewer::enabled() {
    EventNote::RegisterEvent(EventNote::EventName::UpdateTask,
                             {this, &UITaskGroupViewer::UpdateTaskCallback});
}

// Names the same event and handler as enabled, or the registration would outlast the showing.
void UITaskGroupViewer::disabled() {
    EventNote::RemoveEvent(EventNote::EventName::UpdateTask, {this, &UITaskGroupViewer::UpdateTaskCallback});
}

void UITaskGroupViewer::Init(Rows<TaskInformation> tasks, engine::Handler<int> receive,
                             engine::Handler<int, int> retrieve,
                             engine::Handler<const IDs&, const IDs&> askQuest) {
    groupList = std::move(tasks);
    receiveCB = std::move(receive);
    retrieveCB = std::move(retrieve);
    askQuestCB = std::move(askQuest);
    Show();
}

engine::Routine<> UITaskGroupViewer::ShowList() {
    prevCompleteList.clear();
    CountedItem counted;
    const auto setup = [&](int, const Row<TaskInformation>& info, BaseScrollViewObject* row, bool& res) {
        UITask* task = UITask::On(row, info->id);
        if (!(res = task)) return;
        task->showReceived = showReceived;
        task->receiveCB = receiveCB;
        task->retrieveCB = retrieveCB;
        task->askQuestCB = askQuestCB;
        bool canReceive = false;
        // A row refused here sets res to false and is left out of both the ids and the count.
        if (!(res = task->Initialize(info, order, canReceive))) return;
        if (canReceive) prevCompleteList.push_back(info->id);
        counted.Add(*task,
                    info->condition == "changestuff" && info->condition2 == "item" ? info->param1 : -1);
    };
    groupView->SetSort(BaseScrollView::SortByNumericNameAscending);
    // The setup refers to locals of this coroutine, which stay alive in its frame across the
    // await.
    co_await groupView->ShowList(groupList, setup);
    counted.Show(groupConditionItem, groupFinalTaskProgress);
}

void UITaskGroupViewer::ReceiveAllTask() {
    OfferToReceiveAll(receiveAllNeedDoubleCheck, prevCompleteList,
                      {this, &UITaskGroupViewer::_ReceiveAllTask});
}

void UITaskGroupViewer::_ReceiveAllTask() {
    ServerAPI::ReceiveTaskGift(
        prevCompleteList, UITaskPanel::ReceiveTaskGiftCB(this, {}, {this, &UITaskGroupViewer::Show}, {}));
}
