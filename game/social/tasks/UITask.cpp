/*
 * Fills a task's row from its data and the player's progress, and turns clicks into callbacks or a
 * jump to another place. Initialize computes the state once and the drawing methods read it, so
 * the state has to be set before they run. Requests are left to the callbacks set by the owner,
 * who is also told whether the row is worth showing and has to hide it.
 */
#include "game/social/tasks/UITask.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/widgets/Container.h"
#include "engine/widgets/ProgressBar.h"
#include "game/foundation/SceneHelpers.h"
#include "game/gacha/buttons/ConsumeButtonInfo.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/CommandManager.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/language/TimeLeft.h"
#include "game/shell/CommandType.h"
#include "game/social/tasks/TaskCommand.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/PreviewRewardList.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UIPopUp_.h"

using OptionalWidgets::Show;
using OptionalWidgets::Write;

UITask* UITask::On(const engine::Component* row, int taskID) {
    auto* task = row->object()->get<UITask>();
    if (!task) engine::logWarning(engine::compose("Didn't attach UIGift script. (gift uuid: {0})", taskID));
    return task;
}

// Lets a row that was given just a task id fill itself. A row that already has a task keeps it, as
// filling it again would discard the order and day index its list passed.
void UITask::enabled() {
    if (state.task || taskID <= 0) return;
    bool canReceive = false;
    if (const auto info = TaskData::GetTaskDataInfo(taskID))
        Initialize(info, SortOrder::ASCENDING, canReceive);
}

// Draws the row even when the result is false. The state comes first, since the sort name and the
// drawing methods are based on it.
bool UITask::Initialize(Row<TaskInformation> info, SortOrder order, int countLogIndex, bool& canReceive) {
    state = TaskRowState(info, countLogIndex);
    taskID = info->id;
    command = TaskCommand::Go(*info);
    SetupUID(state.SortName(order, prefixIgnoreReceivedOrNot));

    ShowTexts();
    ShowRewards();
    ShowButtons();
    ShowProgress();
    ShowTimes();
    UpdateTable();

    // A day that was missed stays for sale when today's reward has been received.
    const bool isShown = receiveCB && (showReceived || state.stage != TaskRowState::Stage::Received) &&
                         !TaskRowState::WaitsForPreTask(*info);
    // A row that isn't to be shown never counts as receivable, so a caller that gathers ids by
    // this flag leaves it out.
    canReceive = isShown && state.canReceive;
    return isShown;
}

void UITask::UpdateTable() {
    MiscUtilities::UpdateWidget(table);
}

// -- Drawing --

void UITask::ShowTexts() {
    Write(nameLabel, state.task->GetName());
    if (infoLabel) {
        infoLabel->setText(state.task->GetInfo());
        Show(infoLabel, !infoLabel->text().empty());
    }
    if (infoGrid) infoGrid->layOut();
    Show(preTaskLinkObject, state.task->preTask > 0);
}

void UITask::ShowRewards() {
    const std::vector<Stuff> gifts = state.task->GetGifts();
    // A slot takes the gift with its own index, and Setup is reached only while there is one. With
    // 4 slots and 2 gifts, slots 2 and 3 are hidden; with 6 gifts the last two have no slot, but
    // the hint list still gets all 6.
    for (int i = 0; i < std::ssize(rewards); ++i)
        if (rewards[i]) Show(rewards[i], i < std::ssize(gifts) && rewards[i]->Setup(i, gifts[i]));
    if (rewardListHint) rewardListHint->SetupList(gifts);
    CloseBubbles();
}

void UITask::ShowButtons() {
    using enum TaskRowState::Stage;
    const TaskRowState::Stage stage = state.stage;
    Show(recivedHint, stage == Received);
    Show(finishedHint, state.IsFinished());
    Show(passLock, state.lacksPass);
    Show(goButton, stage == UnderWay && command);
    Show(retrieveButton, stage == Missed);
    if (retrieveConsume && stage == Missed)
        retrieveConsume->Setup(ConfigIntData::GetConfig("itemIDForFreeGem", -1), state.RetrievePrice());
    Show(checkQuestButton, TaskCommand::HasSeveralPlaces(*state.task));

    if (!receiveButton) return;
    // Shown in three cases, but active just in the first: a reward is waiting, it was received and
    // the button is to stay, or there is neither recorded progress nor a place to go to. In the
    // last case the go button is hidden too, for want of a command.
    Show(receiveButton, stage == Receivable || (stage == Received && showReceiveBtnWhenReceived) ||
                            (stage == UnderWay && !state.progress && !command));
    receiveButton->SetStateCustom(stage == Receivable);
    // The id follows the task when the row is filled anew, but it is registered only if there was
    // none before, so refilling doesn't register the button again.
    if (std::exchange(receiveButton->buttonID, "ReceiveTask_" + std::to_string(taskID)).empty())
        receiveButton->RegisterID();
}

void UITask::ShowProgress() {
    const std::string count = std::to_string(state.count), goal = std::to_string(state.task->amount);
    Write(progressLabel, count + "/" + goal);
    Write(progress_numerator, count);
    Write(progress_denominator, goal);
    if (progressBar) progressBar->setValue(state.BarValue());
    if (receivedTime && state.progress)
        receivedTime->setText(
            engine::compose(Caption::Get("2_lobby_task_receiveTime"), state.progress->updatedAt));
}

void UITask::ShowTimes() {
    const TaskInformation& task = *state.task;
    std::string rest, restOnShow;
    if (task.taskType != TaskType::Daily && task.taskType != TaskType::Weekly &&
        task.taskType != TaskType::NoLimit) {
        rest = TimeLeft(task.time());
        restOnShow = TimeLeft(task.viewTime());
    }
    Write(timeLabel, rest);
    Write(viewTimeLabel, restOnShow);
    if (viewTimeLabel) Show(viewTimeLabel, TaskRowState::IsViewTimeTold(task.viewTime()));
}

void UITask::CloseBubbles() {
    for (SwitchGOButton* bubble : {R2InfoLabelButton.get(), extraRewardInfoButton.get()})
        if (bubble) bubble->ForceClose();
}

// -- Buttons --

void UITask::GO() {
    if (!command) return;
    // Copied first, so that the jump doesn't depend on this row once the screens are closed.
    const CommandData destination = *command;
    if (destination.type == CommandType::GACHA || CommandManager::IsOpen(destination))
        LobbyMode::instance()->CloseAllUI();
    CommandManager::Execute(destination);
}

void UITask::RetrieveButtonClick() {
    if (state.stage != TaskRowState::Stage::Missed) return;
    // The popup's callback holds copies of the handler, id and day, so confirming buys back the
    // day that was asked about even if the row has another task by then.
    UIPopUp_::Open(
        Caption::Get("2_lobby_task_askRetrieve_title"),
        Caption::Get("2_lobby_task_askRetrieve_msg", state.RetrievePrice()),
        [retrieve = retrieveCB, id = taskID, day = state.countLogIndex] { retrieve(id, day); },
        UIPopUp_::Action());
}
