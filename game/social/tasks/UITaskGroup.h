/*
 * Declares the reward track screen, whose clicks work on what the last listing left in the fields.
 * A listing replaces the track, the receivable ids and the pass flag, so that they describe the
 * same group. One request at a time may run.
 */
#pragma once

#include <string>
#include <vector>

#include "game/masterdata/features/TaskGroupData.h"
#include "game/social/ListFill.h"
#include "game/social/tasks/TaskTrack.h"
#include "game/ui/screens/UIViewFlow.h"

class BaseUITable;
class CashierButton;
class UIButton;
class UITab;
class UITabObject;
class UITask;

// The screen of the reward tracks. The free and the paid side of a track are two tables that face each other.
class UITaskGroup : public UIViewFlow {
  public:
    int taskGroupID = -1;  // -1: the player chooses with the tabs

    // Sends the task's whole side of its node, not just the clicked id.
    void ReceiveTaskCB(int taskID) { Receive(track.ReceivedTogether(taskID)); }
    void ReceiveAllTask() { Receive(prevCompleteList); }

    void enabled() override;

  private:
    void InitializeUI();
    void SetupTabTaskList();
    static void SetupUITabListNewHint(UITabObject* tab, const std::string& key);

    // The tabs, a purchase and a received reward all lead here, so each redraws the head and both
    // sides.
    void StartListing() { listing.Start(ShowTaskList()); }
    engine::Routine<> ShowTaskList();
    void ShowHead(const TaskGroupInformation& group);
    engine::Routine<> ShowSide(BaseUITable* table, bool isPaid);
    void TaskSetup(const Row<TaskInformation>& task, UITask& slot);

    void Receive(const std::vector<int>& ids);
    void ClearTaskGroupHint();

    engine::Ref<UITab> uitab_category, uitab_list;
    engine::Ref<engine::ScrollView> uitab_listScrollview, scrollView;
    engine::Ref<engine::Label> title, timeLabel, viewTimeLabel;
    engine::Ref<CashierButton> purchaseButton;
    engine::Ref<UIButton> receivedAllButton;
    engine::Ref<BaseUITable> freeNodeTable, paidNodeTable;
    engine::Ref<engine::Object> emptyHint, paidHeading;

    int tempActiveTabID = -1;  // the group that shows
    TaskTrack track;
    // Slots of both sides that Initialize reported as shown; below 1 the empty hint appears.
    int taskCounter = 0;
    std::vector<int> prevCompleteList;  // what "receive all" sends
    // Also true if the group has no product to buy.
    bool alreadyBuyProduct = false;
    // Set from sending until the request's end callback, which runs after a failure too.
    bool doAPIing = false;
    ListFill listing;

    FIELDS(UITaskGroup, UIViewFlow, taskGroupID, uitab_category, uitab_list, uitab_listScrollview, title,
           receivedAllButton, timeLabel, viewTimeLabel, scrollView, freeNodeTable, paidNodeTable, emptyHint,
           paidHeading, purchaseButton)
    ACTIONS(ReceiveAllTask)
};
