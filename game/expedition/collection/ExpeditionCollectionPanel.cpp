/*
 * Runs the collection screen: it shows one expedition's abilities, gathers planned upgrades and
 * sends them together. SetExpedition() chooses what is shown, and Refresh() redraws totals, rows
 * and tasks and drops the plan. Rows report their target levels, which collect in
 * abilityUpgradeDic until Confirm() sends them or UpgradeReset() clears them. The buttons follow
 * from that map, so each change to it ends in RefreshButtons().
 */
#include "game/expedition/collection/ExpeditionCollectionPanel.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/expedition/ExpeditionWidgets.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Localizer.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/social/tasks/UITaskGroupViewer.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/effects/behaviours/DataSource.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/ExpeditionCollection.h"

void ExpeditionCollectionPanel::Open(OpenLobbyUIButton* button, int expeditionID,
                                     engine::Handler<int> closed) {
    LobbyMode* lobby = LobbyMode::instance();
    const auto info = ExpeditionData::GetDataInfo(expeditionID);
    if (!lobby || !info) return;
    // A given button opens the screen itself; otherwise the lobby opens it by its config key.
    const engine::Object* screen = button ? button->TriggerGetGO(true)
                                          : lobby->OpenUIByConfig("2_lobby_expeditionCollection", true, true);
    auto* panel = screen ? screen->get<ExpeditionCollectionPanel>() : nullptr;
    if (!panel) return;
    panel->AddCloseCallback(closed);
    panel->SetExpedition(expeditionID, info->group);
}

void ExpeditionCollectionPanel::created() {
    UIViewFlow::created();
    // Adds onto the field, so a second run would count every expedition twice.
    for (const auto& info : ExpeditionData::GetTable())
        TotalCollectionLevel += ExpeditionCollection::GetMaxLevel(info->id);
    ShowTotals();
    engine::logInfo(engine::compose("{0}/{1}", CurrentCollectionLevel, TotalCollectionLevel));
}

void ExpeditionCollectionPanel::enabled() {
    UIViewFlow::enabled();
    // The login brings no progress of tasks.
    ServerAPI::GetTaskList(
        Request(this, FailureDialog::Silent()).WithoutOverlay().Merge([this](const auto&) { ShowTasks(); }));
    // An expedition chosen before is kept and drawn afresh; the one from the config serves just
    // when none is set.
    if (currentExpeditionID >= 0 && currentGroup >= 0) return Refresh();
    if (const auto first = ExpeditionData::GetDataInfo(ConfigIntData::GetConfig("1_forceGoExpeditionID")))
        SetExpedition(first->id, first->group);
}

void ExpeditionCollectionPanel::AddCloseCallback(const engine::Handler<int>& listener) {
    // Removed before it is added, so a listener that is passed at every opening is still called
    // once.
    closeCallbackWithExpeditionID -= listener;
    closeCallbackWithExpeditionID += listener;
}

void ExpeditionCollectionPanel::Close() {
    UIViewFlow::Close();
    // Listeners learn which expedition was shown last, which may differ from the one the screen
    // was opened with.
    closeCallbackWithExpeditionID(currentExpeditionID);
}

// -- Choosing the expedition --

void ExpeditionCollectionPanel::SetExpedition(int expeditionID, int group) {
    currentExpeditionID = expeditionID;
    expeditionInfo = ExpeditionData::GetDataInfo(expeditionID);
    // The exchange stores the new group and compares the old one, so the list is rebuilt just when
    // the group changes. Stepping within a group reuses it.
    if (std::exchange(currentGroup, group) != group) expeditionList = CollectionPlan::OpenExpeditions(group);
    if (!expeditionInfo) return;
    OptionalWidgets::Write(expeditionNameLabel, expeditionInfo->GetName());
    // On a hidden panel the choice is just stored; enabled() draws it later.
    if (object()->isActiveInScene()) Refresh();
}

// One that is not in the list stands just before its first.
void ExpeditionCollectionPanel::Step(int direction) {
    const auto count = std::ssize(expeditionList);
    // With fewer than two expeditions there is nowhere to step to.
    if (count < 2) return;
    const auto found = std::ranges::find(expeditionList, currentExpeditionID);
    const auto index = found == expeditionList.end() ? -1 : found - expeditionList.begin();
    // Adding the count keeps the sum from going negative and wraps both ends: of 3, a step of -1
    // from index 0 gives (3 + 0 - 1) % 3 = 2, and +1 from index 2 gives 0.
    SetExpedition(expeditionList[(count + index + direction) % count], currentGroup);
}

// -- Drawing --

void ExpeditionCollectionPanel::Refresh() {
    ShowTotals();
    // The rows come before UpgradeReset(), which works on those that are visible. If a slot of the
    // list is empty, tasks and plan are left as they were.
    if (!expeditionInfo || !ShowRows()) return;
    ShowTasks();
    UpgradeReset();
}

void ExpeditionCollectionPanel::ShowTotals() {
    const auto profile = ClientData::instance().myProfile;
    if (!profile) return;
    CurrentCollectionLevel = ExpeditionCollection::GetTotalExpeditionCollectionLevel(*profile);
    if (totalProgressLocalizer) totalProgressLocalizer->Refresh();
    if (resultDataSource)
        resultDataSource->SetSource(
            engine::writeJson(ExpeditionCollection::GetExpeditionCollectionAbility(*profile, true)));
}

bool ExpeditionCollectionPanel::ShowRows() {
    const std::vector<AbilityType> offered =
        ExpeditionCollection::GetAbilityTypeListByExpedition(*expeditionInfo);
    for (size_t i = 0; i < upgradeObjectList.size(); ++i) {
        ExpeditionCollectionUpgradeObject* row = upgradeObjectList[i];
        if (!row) return false;
        // With 5 rows and 3 abilities, rows 0 to 2 are set and shown, while 3 and 4 are hidden and
        // keep their old data.
        if (i < offered.size()) row->SetExpedition(currentExpeditionID, offered[i]);
        OptionalWidgets::Show(row, i < offered.size());
    }
    return true;
}

void ExpeditionCollectionPanel::ShowTasks() {
    if (!taskGroupViewer) return;
    // Called on each refresh and again when the server's task list arrives; an empty result hides
    // the viewer.
    Rows<TaskInformation> tasks = CollectionPlan::TasksOf(currentExpeditionID, currentGroup);
    OptionalWidgets::Show(taskGroupViewer, !tasks.empty());
    if (!tasks.empty()) taskGroupViewer->Init(std::move(tasks), [](int) {});
}

void ExpeditionCollectionPanel::RefreshButtons() {
    using namespace OptionalWidgets;
    // A plan swaps the button that upgrades all for the confirm button. Without a plan the former
    // returns, enabled if at least one visible row can take a step.
    const bool hasPlan = !abilityUpgradeDic.empty();
    Enable(resetButton, hasPlan);
    Show(confirmButton, hasPlan);
    Enable(confirmButton, hasPlan);
    Show(allUpgradeButton, !hasPlan);
    Enable(allUpgradeButton,
           std::ranges::any_of(ShownRows(), &ExpeditionCollectionUpgradeObject::CanUpgrade));
}

// The hidden ones still hold an earlier expedition.
std::vector<ExpeditionCollectionUpgradeObject*> ExpeditionCollectionPanel::ShownRows() const {
    std::vector<ExpeditionCollectionUpgradeObject*> rows;
    // Rows count as shown by their active flag, so ShowRows() must have run for the current
    // expedition.
    for (ExpeditionCollectionUpgradeObject* row : upgradeObjectList)
        if (row && row->object()->isActive()) rows.push_back(row);
    return rows;
}

// -- The plan --

void ExpeditionCollectionPanel::UpgradeObjectUpgradeCallback(ExpeditionCollectionUpgradeObject* row,
                                                             int toLevel) {
    // Holds the level to reach, not the number of steps: two steps from level 3 leave 5, as the
    // later call overwrites the earlier.
    abilityUpgradeDic[AbilityTypeToKey(row->abilityType)] = toLevel;
    RefreshButtons();
}

void ExpeditionCollectionPanel::Auto() {
    for (ExpeditionCollectionUpgradeObject* row : ShownRows())
        while (row->Upgrade()) continue;
}

void ExpeditionCollectionPanel::UpgradeReset() {
    // The map is emptied and the rows are reset before the buttons are refreshed, because these
    // depend on both.
    abilityUpgradeDic.clear();
    for (ExpeditionCollectionUpgradeObject* row : ShownRows()) row->ResetUpgrade();
    RefreshButtons();
}

void ExpeditionCollectionPanel::Confirm() {
    if (abilityUpgradeDic.empty()) return;
    // Sends target levels by ability under the expedition's id. The plan stays until the answer
    // arrives, when Refresh() draws the new levels and clears it. After a failure, OK in the
    // dialog closes the panel.
    ServerAPI::UpgradeExpeditionCollection(
        {{std::to_string(currentExpeditionID), abilityUpgradeDic}},
        Request(this, ExpeditionWidgets::GrowthFailure(this)).Merge([this](const auto&) { Refresh(); }));
}
