#pragma once

#include <string>
#include <vector>

#include "game/net/ServerAPI.h"
#include "game/social/ListFill.h"
#include "game/social/tasks/TaskListing.h"
#include "game/ui/cards/SortOptions.h"
#include "game/ui/screens/UIViewFlow.h"

namespace APIData {
struct EnterBattleResult;
}

class SwitchGOButton;
class UIButton;
class UIReciprocal;
class UITab;
class UITask;
class UITemplateCard;
class VellumSpiritGatherEffect;

// The task screen: one kind of task at a time, with the rewards of the day or the week above them. Other
// screens embed it without its tabs and preset the kind.
class UITaskPanel : public UIViewFlow {
  public:
    using IDs = std::vector<int>;
    using Action = engine::Handler<>;

    // Both before it is shown.
    void PresetSelect(int tab, int taskID);
    void SetupLibrary(int cardID);

    // Makes the callback of every "ReceiveTaskGift" and "RetrieveTaskGift": it holds the overlay, merges the
    // reply and reveals the rewards. `endedCB` runs however the call ends; `closeCB` after a grave failure.
    static ServerAPI::callback_sro ReceiveTaskGiftCB(engine::Component* screen, Action endedCB,
                                                     Action successCB, Action closeCB);

    void ReceiveTaskCB(int taskID);
    void RetrieveTaskCB(int taskID, int countLogIndex);
    void ReceiveAllTask();

    void ReceiveHistory();
    void CloseHistory();
    void ShowSpeedAccess(const IDs& areaIDs, const IDs& questIDs);
    void CloseSpeedAccess();

    void enabled() override;
    void OnFocus() override;
    void Close() override;

  protected:
    void GetTaskList();  // and lists them
    void StartListing() { listing.Start(ShowList()); }
    virtual engine::Routine<> ShowList();

    // Gives a row of a list its task and callbacks; none if it is not to be shown.
    UITask* SetupRow(BaseScrollViewObject* row, const TaskListing::Entry& entry, SortOrder order,
                     bool showReceived);

    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<UITab> uiTab;
    engine::Ref<UIButton> receiveAllBtn;
    IDs prevCompleteList;  // what "receive all" sends

  private:
    static void ReceiveTaskEnd(const APIData::EnterBattleResult& res);

    ServerAPI::callback_sro Receiving();
    void _ReceiveAllTask();
    void SortNFilterCB();
    TaskType TakeTab();
    SortOrder Order() const;
    bool NeedGroupTask(TaskType tab) const;
    void SetReciprocal();
    engine::Routine<> ShowGroup(Rows<TaskInformation> tasks);
    void CentreOnPreset();

    bool receiveAllNeedDoubleCheck = false;
    engine::Ref<engine::Object> receiveHistoryBtn, historyUI, speedAccessUI, groupRoot;
    engine::Ref<BaseScrollView> historyScrollView, speedAccessScrollView, groupView;
    engine::Ref<UIReciprocal> dailyTask_reciprocal, weeklyTask_reciprocal;
    engine::Ref<VellumSpiritGatherEffect> spiritGatherEffect;
    engine::Ref<UITemplateCard> groupConditionItem;
    engine::Ref<engine::Label> groupFinalTaskProgress;
    engine::Ref<SwitchGOButton> groupInfoLabelBtn;

    bool isFirstTime = true;  // the next listing starts at the top
    bool isPreSelect = false;
    TaskType selectTab = TaskType::None;
    int selectTaskID = -1;
    int cardID = -1;
    bool doAPIing = false;
    ListFill listing, historyListing, placesListing;

    FIELDS(UITaskPanel, UIViewFlow, scrollView, uiTab, receiveAllNeedDoubleCheck, receiveAllBtn,
           receiveHistoryBtn, historyUI, historyScrollView, speedAccessUI, speedAccessScrollView,
           dailyTask_reciprocal, weeklyTask_reciprocal, spiritGatherEffect, groupRoot, groupView,
           groupConditionItem, groupFinalTaskProgress, groupInfoLabelBtn, selectTab)
    ACTIONS(ReceiveAllTask, ReceiveHistory, CloseHistory, CloseSpeedAccess)
};
