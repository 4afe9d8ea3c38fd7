/*
 * Shows a reward track as a free and a paid table and receives its tasks. Enabling fetches the
 * player's tasks, then a fixed id or the tabs choose the group, and one coroutine draws the head
 * and both sides. Clicks on a task or on receive-all end in Receive, whose success starts the
 * listing again. Those clicks read the track and the ids that the last listing left behind.
 */
#include "game/social/tasks/UITaskGroup.h"

#include "engine/base/Text.h"
#include "engine/widgets/ScrollView.h"
#include "game/lobby/hints/HintManager.h"
#include "game/lobby/hints/HintNewTimeUI.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/TimeLeft.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/CashierData.h"
#include "game/shop/cashier/CashierButton.h"
#include "game/social/tasks/UITask.h"
#include "game/social/tasks/UITaskGroupNode.h"
#include "game/social/tasks/UITaskPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/cards/UITabObject.h"
#include "game/ui/lists/BaseUITable.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"

using OptionalWidgets::Show;
using OptionalWidgets::Write;

void UITaskGroup::enabled() {
    UIViewFlow::enabled();
    ServerAPI::GetTaskList(Request(this, FailureDialog::Usual("task_getList", {this, &UITaskGroup::Close}))
                               .Merge([this](const ServerAPI::UserDataReply&) { InitializeUI(); }));
}

// -- Tabs --

void UITaskGroup::InitializeUI() {
    // Zero counts as fixed too; only a negative id leaves the choice to the tabs. A fixed 12 hides
    // both tab bars and goes straight to listing group 12.
    const bool isFixed = taskGroupID >= 0;
    const std::vector<std::string> categories = TaskTrack::Categories();
    Show(uitab_category, !isFixed && !categories.empty());
    Show(uitab_list, !isFixed);
    if (isFixed) return StartListing();
    if (uitab_category)
        uitab_category->Initialize("pass", categories, false, {this, &UITaskGroup::SetupTabTaskList});
    SetupTabTaskList();
}

void UITaskGroup::SetupTabTaskList() {
    const std::vector<std::string> tabs =
        TaskTrack::GroupTabs(uitab_category ? uitab_category->activeTab : "");
    Show(uitab_list, !tabs.empty());
    if (!uitab_list || tabs.empty()) return;
    uitab_list->SetForceInitialize();
    uitab_list->Initialize("taskGroup", tabs, true, {this, &UITaskGroup::StartListing},
                           SetupUITabListNewHint);
    if (uitab_listScrollview) uitab_listScrollview->resetPosition();
    StartListing();
}

void UITaskGroup::SetupUITabListNewHint(UITabObject* tab, const std::string& key) {
    auto* mark = tab && tab->hintTime ? tab->hintTime->get<HintNewTimeUI>() : nullptr;
    if (!mark) return;
    const auto group = TaskGroupData::GetDataInfo(TaskTrack::GroupOfTab(key));
    // A key that names no group clears the start time, so the mark doesn't keep one set before.
    mark->startTime = group ? group->dateBegin : "";
    mark->RefreshUI();
}

// -- The track --

engine::Routine<> UITaskGroup::ShowTaskList() {
    tempActiveTabID =
        taskGroupID < 0 && uitab_list ? TaskTrack::GroupOfTab(uitab_list->activeTab) : taskGroupID;
    const auto group = TaskGroupData::GetDataInfo(tempActiveTabID);
    if (!group) co_return Close();

    // Lives in the coroutine's frame, so it is held across both awaits until the listing ends.
    const Hold overlay = UILoading::Open();
    // Has to come before Receivable, since it settles alreadyBuyProduct, which decides whether
    // paid tasks are among the ids.
    ShowHead(*group);
    track = TaskTrack::OfGroup(group->id);
    taskCounter = 0;
    prevCompleteList = track.Receivable(alreadyBuyProduct);
    if (freeNodeTable) co_await ShowSide(freeNodeTable, false);
    if (paidNodeTable) co_await ShowSide(paidNodeTable, true);

    if (scrollView) scrollView->resetPosition();
    // Read after both sides, because their slots raise the counter from zero.
    Show(emptyHint, taskCounter < 1);
    Show(paidHeading, std::ranges::any_of(track.nodes, [](const auto& node) { return !node.paid.empty(); }));
    if (receivedAllButton) receivedAllButton->SetStateCustom(!prevCompleteList.empty());
}

void UITaskGroup::ShowHead(const TaskGroupInformation& group) {
    Write(title, group.GetName());
    if (purchaseButton) {
        purchaseButton->cashierID = group.cashierID;
        purchaseButton->InitializeButton({this, &UITaskGroup::StartListing});
    }
    const auto pass = CashierData::GetInstance().GetProduct(group.cashierID);
    // A group without a product counts as bought, so its paid side needs no purchase. With a
    // product, the side opens once that can't be bought any more.
    alreadyBuyProduct = !pass || !pass->CanBuy();

    const std::string rest = RestTime(group.time());
    const bool isOver = group.time().IsExpiredTime(ServerUtil::serverTime());
    Write(timeLabel, isOver ? rest : Caption::Get("2_lobby_taskGroup_timeHint", rest));
    Show(timeLabel, !rest.empty());
    Write(viewTimeLabel, TimeLeft(group.viewTime()));
    Show(viewTimeLabel, TaskRowState::IsViewTimeTold(group.viewTime()));
}

// Both tables get all nodes, even those whose side is empty, so that their rows keep facing each
// other. The condition is told on the free side, or on the paid side if nothing is free: with 0
// free and 2 paid tasks the paid row tells it, as Setup leaves the empty free side blank.
engine::Routine<> UITaskGroup::ShowSide(BaseUITable* table, bool isPaid) {
    const auto setup = [this, isPaid](int, const TaskTrack::Node& node, BaseUITableObject* row, bool&) {
        auto* side = row->object()->get<UITaskGroupNode>();
        if (!side) return Show(row, false);
        side->Setup(isPaid ? node.paid : node.free, std::bind_front(&UITaskGroup::TaskSetup, this),
                    !isPaid || node.free.empty());
    };
    table->SetSort(BaseScrollView::SortByNumericNameAscending);
    return table->ShowListWithInfo(track.nodes, setup);
}

// The callback is set before Initialize, which reports a row without one as not to be shown.
// canReceive goes unused, since receive-all takes its ids from the track, which also covers tasks
// without a place.
void UITaskGroup::TaskSetup(const Row<TaskInformation>& task, UITask& slot) {
    slot.receiveCB = {this, &UITaskGroup::ReceiveTaskCB};
    bool canReceive = false;
    if (slot.Initialize(task, SortOrder::NONE, canReceive)) ++taskCounter;
}

// -- Receiving --

void UITaskGroup::Receive(const std::vector<int>& ids) {
    // An empty list returns before the flag is set, as no call would follow to clear it. While a
    // call runs, the exchange finds true and a second click does nothing.
    if (ids.empty() || std::exchange(doAPIing, true)) return;
    const ServerAPI::callback_sro handler = UITaskPanel::ReceiveTaskGiftCB(
        this, [this] { doAPIing = false; }, {this, &UITaskGroup::StartListing}, {this, &UITaskGroup::Close});
    ServerAPI::ReceiveTaskGift(
        ids, [self = engine::Ref<UITaskGroup>(this), handler](const ServerResponseObject& response) {
            // The answer comes later, so the screen is tested before it is used, while the handler
            // runs in either case.
            if (self) self->ClearTaskGroupHint();
            handler(response);
        });
}

void UITaskGroup::ClearTaskGroupHint() {
    const std::string key =
        engine::compose(ConfigStringData::GetConfig("z_hintKey_taskForGroup"), tempActiveTabID);
    if (!key.empty()) HintManager::GetInstance().ModifyHint(key, 0);
}
