/*
 * Opens the task screen on a tab or a preset kind, fetches the tasks and sends the requests to
 * receive them. Enabling or regaining focus fetches, and the merged reply starts the listing. The
 * receiving methods share one flag, which lets a single request run at a time, and one callback
 * maker, which merges the reply, reveals the rewards and then lists again.
 */
#include "game/social/tasks/UITaskPanel.h"

#include "game/lobby/LobbyMode.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/social/tasks/TaskRewards.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/effects/decoration/VellumSpiritGatherEffect.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/Request.h"

// Opening the screen, and receiving.

void UITaskPanel::PresetSelect(int tab, int taskID) {
    isPreSelect = true;
    selectTab = static_cast<TaskType>(tab);
    selectTaskID = taskID;
}

void UITaskPanel::SetupLibrary(int card) {
    cardID = card;
    PresetSelect(static_cast<int>(TaskType::Library), -1);
}

void UITaskPanel::enabled() {
    UIViewFlow::enabled();
    // Without tabs the kind has to be preset, or there is nothing to list and the screen closes at
    // once.
    if (!uiTab && selectTab == TaskType::None) return Close();
    if (uiTab) uiTab->Initialize("TaskPanel", {this, &UITaskPanel::SortNFilterCB});
    GetTaskList();
}

void UITaskPanel::OnFocus() {
    if (object()->isActiveInScene()) GetTaskList();
}

void UITaskPanel::Close() {
    if (uiTab) selectTab = TaskType::None;  // without tabs it opens with the same again
    selectTaskID = -1;
    if (groupInfoLabelBtn) groupInfoLabelBtn->ForceClose();
    CloseHistory();
    CloseSpeedAccess();
    UIViewFlow::Close();
}

// Another screen may have opened before the answer; the list is fetched again when that one closes.
void UITaskPanel::GetTaskList() {
    // A failure that arrives behind another screen leaves this one open.
    const auto close = [this] {
        if (isInFront()) Close();
    };
    ServerAPI::GetTaskList(Request(this, FailureDialog::Captioned("2_lobby_task_getList", {this, close}))
                               .Merge([this](const ServerAPI::UserDataReply&) { StartListing(); }));
}

void UITaskPanel::SortNFilterCB() {
    isFirstTime = true;
    StartListing();
}

// -- Receiving --

ServerAPI::callback_sro UITaskPanel::ReceiveTaskGiftCB(engine::Component* screen, Action endedCB,
                                                       Action successCB, Action closeCB) {
    return Request(screen, FailureDialog::Usual("task_askReceived", std::move(closeCB)))
        .Finally(std::move(endedCB))
        .MergeAndRead<APIData::EnterBattleResult>([successCB](APIData::EnterBattleResult& res) {
            // With no lobby or no reward the reveal is skipped, but successCB still runs.
            if (LobbyMode* lobby = LobbyMode::instance(); lobby && res.rewards && res.rewards->HasReward()) {
                const std::vector<BattleReward> stuffs = res.rewards->GetRewardStuffs();
                // The lambda copies res, so the summary doesn't depend on the reply still being
                // alive when it opens.
                lobby->rewards.RevealRewards({stuffs.begin(), stuffs.end()}, [res] { ReceiveTaskEnd(res); });
            }
            successCB();
        });
}

void UITaskPanel::ReceiveTaskEnd(const APIData::EnterBattleResult& res) {
    const std::vector<BattleReward> stuffs = res.rewards->GetRewardStuffs();
    LobbyMode::instance()->rewards.OpenRewardSettleOrRewardResult(
        "2_lobby_task_rewardTitle", "", std::make_shared<BattleResult>(*res.rewards), "",
        {stuffs.begin(), stuffs.end()}, 0, {}, {}, true);
}

// Raises the flag as well as making the callback, so it may be called only where a request is sure
// to go out. The end callback lowers the flag; without a request it would stay up and block later
// ones.
ServerAPI::callback_sro UITaskPanel::Receiving() {
    doAPIing = true;
    return ReceiveTaskGiftCB(this, [this] { doAPIing = false; }, {this, &UITaskPanel::StartListing},
                             {this, &UITaskPanel::Close});
}

void UITaskPanel::ReceiveTaskCB(int taskID) {
    if (!doAPIing) ServerAPI::ReceiveTaskGift({taskID}, Receiving());
}

void UITaskPanel::RetrieveTaskCB(int taskID, int countLogIndex) {
    // Sent as a map from task to days: task 31 with index 2 becomes the key "31" with a list
    // holding 2.
    if (!doAPIing) ServerAPI::RetrieveTaskGift({{std::to_string(taskID), {countLogIndex}}}, Receiving());
}

void UITaskPanel::ReceiveAllTask() {
    OfferToReceiveAll(receiveAllNeedDoubleCheck, prevCompleteList, {this, &UITaskPanel::_ReceiveAllTask});
}

void UITaskPanel::_ReceiveAllTask() {
    // Tested at sending, not when the offer is made, and before Receiving, which sets the flag
    // itself.
    if (doAPIing) return;
    if (spiritGatherEffect) spiritGatherEffect->Play();
    ServerAPI::ReceiveTaskGift(prevCompleteList, Receiving());
}
