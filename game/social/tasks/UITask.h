#pragma once

#include <optional>
#include <vector>

#include "engine/base/Handler.h"
#include "game/shell/CommandData.h"
#include "game/social/tasks/TaskRowState.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace engine {
class Container;
class Label;
class ProgressBar;
}  // namespace engine

class ConsumeButtonInfo;
class PreviewRewardList;
class SwitchGOButton;
class UIButton;
class UITemplateCard;

// A task with its rewards and the player's progress. Receiving, buying back and the list of places are its
// owner's business. Its template may leave out any widget.
class UITask : public BaseScrollViewObject {
  public:
    using IDs = std::vector<int>;

    int taskID = 0;
    bool showReceived = false;
    bool showReceiveBtnWhenReceived = true;
    bool prefixIgnoreReceivedOrNot = false;  // it is sorted by its order alone
    engine::Handler<int> receiveCB;
    engine::Handler<int, int> retrieveCB;                // the task, the index of the missed day
    engine::Handler<const IDs&, const IDs&> askQuestCB;  // areas, quests

    // The task on a list's row; none, after a warning, if its template has no such component.
    static UITask* On(const engine::Component* row, int taskID);

    // False if the owner is to hide the row: it has no `receiveCB`, is received without `showReceived`, or
    // waits for another task.
    bool Initialize(Row<TaskInformation> info, SortOrder order, int countLogIndex, bool& canReceive);
    bool Initialize(Row<TaskInformation> info, SortOrder order, bool& canReceive) {
        return Initialize(std::move(info), order, -1, canReceive);
    }

    const TaskProgress* GetTaskProgress() const { return state.progress ? &*state.progress : nullptr; }
    void UpdateTable();

    void GO();
    void OnButtonClick() { receiveCB(taskID); }
    void RetrieveButtonClick();
    void CheckQuestDetail() { askQuestCB(state.task->pArray1, state.task->pArray2); }

    void enabled() override;
    void disabled() override { CloseBubbles(); }

  private:
    void ShowTexts();
    void ShowRewards();
    void ShowButtons();
    void ShowProgress();
    void ShowTimes();
    void CloseBubbles();

    std::vector<engine::Ref<UITemplateCard>> rewards;
    engine::Ref<PreviewRewardList> rewardListHint;
    engine::Ref<engine::Label> nameLabel, infoLabel;
    engine::Ref<engine::Container> infoGrid;
    engine::Ref<engine::Label> progressLabel, progress_numerator, progress_denominator;
    engine::Ref<engine::Label> timeLabel, viewTimeLabel, receivedTime;
    engine::Ref<engine::ProgressBar> progressBar;
    engine::Ref<UIButton> goButton, receiveButton, retrieveButton, checkQuestButton;
    engine::Ref<ConsumeButtonInfo> retrieveConsume;
    engine::Ref<engine::Object> recivedHint, finishedHint, preTaskLinkObject, passLock;
    engine::Ref<SwitchGOButton> R2InfoLabelButton, extraRewardInfoButton;
    std::vector<engine::Ref<engine::Container>> table;

    TaskRowState state;
    std::optional<CommandData> command;

    FIELDS(UITask, BaseScrollViewObject, rewards, rewardListHint, nameLabel, infoLabel, infoGrid,
           progressLabel, progress_numerator, progress_denominator, timeLabel, viewTimeLabel, receivedTime,
           progressBar, goButton, receiveButton, recivedHint, finishedHint, retrieveButton, retrieveConsume,
           checkQuestButton, preTaskLinkObject, passLock, R2InfoLabelButton, extraRewardInfoButton, table,
           taskID, showReceived, showReceiveBtnWhenReceived, prefixIgnoreReceivedOrNot)
    ACTIONS(GO, OnButtonClick, RetrieveButtonClick, CheckQuestDetail, UpdateTable)
};
