/*
 * Fits the tasks of the shown card into the widgets that the template offers. Show asks for the
 * tasks of the limit break and of the bond, and ShowTasks fills a row of widgets from each list
 * and notes the texts by task id. The two Check methods later look up these notes, so they depend
 * on the last Show. Receiving a reward goes to the server and refreshes the profile through its
 * handler.
 */
#include "game/profile/card/CardTasks.h"

#include <memory>

#include "game/cards/tiles/ProfileState.h"
#include "game/profile/card/ShownCard.h"
#include "game/social/tasks/UITask.h"
#include "game/social/tasks/UITaskPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/UIPopUpNoReply.h"

namespace {

constexpr int FULL_LIMIT_BREAK = 6;

void TellTask(const engine::Dictionary<int, std::string>& infos, int taskID) {
    // An id that was not noted at the last show is passed over in silence.
    if (const std::string* info = infos.get(taskID)) UIPopUpNoReply::Quick(*info);
}

}  // namespace

void CardTasks::Show(bool isEnemy) {
    if (taskPanel) {
        OptionalWidgets::Show(taskPanel, false);  // it lists when it appears
        if (isEnemy) taskPanel->SetupLibrary(shown.card->id);
        OptionalWidgets::Show(taskPanel, isEnemy);
    }
    const int id = shown.cardInfo->id;
    ShowTasks(limitFullTask, TaskData::GetTaskDataInfoByCard("cardlimitbreak", id, FULL_LIMIT_BREAK),
              limitFullTaskInfo);
    ShowTasks(cardKizunaTask, TaskData::GetTaskDataInfoByCard("cardenhance", "kizuna", id),
              cardKizunaTaskInfo);
}

// Widgets and tasks are paired by position: with three widgets and two tasks the third widget is
// hidden, and tasks beyond the last widget are neither shown nor noted. On another player's card
// the widgets are hidden and the notes stay empty.
void CardTasks::ShowTasks(const Widgets& widgets, const Rows<TaskInformation>& tasks, Infos& infos) {
    infos.clear();
    for (size_t i = 0; i < widgets.size(); ++i) {
        const bool isShown = widgets[i] && !ProfileState::isOtherPlayerData && i < tasks.size();
        OptionalWidgets::Show(widgets[i], isShown);
        if (!isShown) continue;
        bool canReceive = false;
        widgets[i]->receiveCB = {this, &CardTasks::ClickCardTaskCB};
        widgets[i]->Initialize(tasks[i], SortOrder::NONE, canReceive);
        infos[tasks[i]->id] = tasks[i]->GetInfo();
        if (auto* reward = widgets[i]->object()->getBelow<UITemplateCard>(true))
            reward->clickCB = [text = tasks[i]->GetInfo()](UITemplateCard*, std::shared_ptr<Asset>) {
                UIPopUpNoReply::Quick(text);
            };
    }
}

void CardTasks::CheckLimitFullTask(int taskID) {
    TellTask(limitFullTaskInfo, taskID);
}

void CardTasks::CheckCardKiznuaTask(int taskID) {
    TellTask(cardKizunaTaskInfo, taskID);
}

void CardTasks::ClickCardTaskCB(int taskID) {
    // The handlers passed here let the answer refresh the profile or close its screen.
    ServerAPI::ReceiveTaskGift(
        {taskID}, UITaskPanel::ReceiveTaskGiftCB(&shown.screen, {}, {&shown, &ShownCard::RefreshUI},
                                                 {&shown.screen, &UIViewFlow::Close}));
}
