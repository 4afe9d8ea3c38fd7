/*
 * Shows the tasks of one pass, or a fixed set of tasks if `qualifyID` is below 1. When enabled it
 * checks that there is something to show, presets the tab and hands over to UITaskPanel; ShowList
 * then fills the heading and the rows. If both a pass and `taskIDs` are set, the pass wins.
 */
#include "game/events/entrances/UITaskPanel_campaign.h"

#include "game/assets/FileManager.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/QualificationData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void UITaskPanel_campaign::enabled() {
    // Done before the check for emptiness: a list of {0, -1} counts as empty and closes the panel.
    std::erase_if(taskIDs, [](int id) { return id < 1; });
    if (!scrollView || (!HasPass() && taskIDs.empty())) return Close();
    PresetSelect(static_cast<int>(TaskType::Limit), -1);  // without a tab the panel would close
    UITaskPanel::enabled();
}

engine::Routine<> UITaskPanel_campaign::ShowList() {
    // Held to the end of the routine, so the overlay covers the whole fill.
    const Hold overlay = UILoading::Open();
    if (HasPass()) ShowPass();
    // Has to be emptied before the rows are set up, since what it holds afterwards decides whether
    // the receive-all button is enabled.
    prevCompleteList.clear();
    const auto setup = [this](int, const Row<TaskInformation>& task, BaseScrollViewObject* row, bool& res) {
        res = SetupRow(row, {task}, defaultOrder, true);
    };
    auto tasks =
        HasPass() ? TaskData::GetTaskDataInfosByQualify(qualifyID) : TaskData::GetTaskDataInfos(taskIDs);
    scrollView->SetSort(NumericNameOrder{.isAscending = defaultOrder == SortOrder::ASCENDING});
    co_await scrollView->ShowList(std::move(tasks), setup, {}, ScrollTarget::Start);
    OptionalWidgets::Enable(receiveAllBtn, !prevCompleteList.empty());
}

void UITaskPanel_campaign::ShowPass() {
    if (const auto pass = QualificationData::GetDataInfo(qualifyID)) {
        OptionalWidgets::Write(title, pass->GetName());
        if (prefabRoot) ShowPicture(pass->command_strParam3);
    }
    const Qualify* held = LookUp::first(ClientData::instance().myQualifies, &Qualify::id, qualifyID);
    // A pass the player doesn't hold still gets its name and picture, but no end time.
    if (!held) return;
    const std::string end = held->GetTime().GetTC_DateEnd("", 1);
    OptionalWidgets::Write(vipEndTime, end.empty() ? "" : Caption::Get("2_activity_ui_qualify_endtime", end));
}

void UITaskPanel_campaign::ShowPicture(const std::string& path) {
    // The list can be shown more than once, so the earlier picture goes first; otherwise they
    // would pile up under `prefabRoot`.
    if (extraPrefab) extraPrefab->destroy();
    const auto [bundle, asset] = FileManager::AnalysisPath(path);
    extraPrefab = path.empty() ? nullptr : FileManager::OpenUI(bundle, asset, prefabRoot, true);
    if (extraPrefab) MiscUtilities::ResetLocalTransformation(extraPrefab);
}
