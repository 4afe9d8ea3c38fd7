// The quest selector's list of areas.
#include "game/quests/selector/QuestSelector.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/quests/rules/QuestChoice.h"
#include "game/quests/selector/DailyLimit.h"
#include "game/quests/selector/QuestSelectorArea.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UILoading.h"

// -- The list --

engine::Routine<> QuestSelector::SetupAreaList(AreaCategory category) {
    const Hold overlay = UILoading::Open();
    areaScrollView->Clear();
    co_await engine::nextFrame();
    SortLike(areaUItab, *areaScrollView);

    BaseScrollView::RowList rows;
    for (const auto& area : QuestChoice::ListedAreas(category, openArea)) {
        BaseScrollViewObject* row = CreateAreaRow(area->id);
        if (!row) continue;
        rows.emplace_back(row);
        // With ROWS_A_FRAME at 30, the routine pauses after rows 30, 60 and so on, which spreads
        // the work of a long list. Rows that failed are not counted.
        if (rows.size() % ROWS_A_FRAME == 0) co_await engine::nextFrame();
    }

    if (rows.empty()) ShowEmptyScreen();
    // Overrides SwitchTab, which has just shown both: an empty list has no area to describe or
    // enter.
    OptionalWidgets::Show(infoRoot, !rows.empty());
    OptionalWidgets::Show(enterArea, !rows.empty());
    areaScrollView->SetEmptyHint(static_cast<int>(rows.size()));
    // After sorting or filtering the list starts at the top, once; other passes leave the scroll
    // position as it is.
    areaScrollView->MergeUpdate(
        rows, std::exchange(resetViewToTop_area, false) ? ScrollTarget::Start : ScrollTarget::Stay);
    co_await engine::nextFrame();
}

void QuestSelector::SortLike(const UITab* bar, BaseScrollView& list) {
    list.SetSort(NumericNameOrder{.isAscending = bar && bar->order == SortOrder::ASCENDING});
}

BaseScrollViewObject* QuestSelector::CreateAreaRow(int areaID) {
    BaseScrollViewObject* created = areaScrollView->CreateObject();
    if (!created) {
        engine::logWarning(engine::compose("Create object failed (area id: {0})", areaID));
        return nullptr;
    }
    auto* row = created->object()->get<QuestSelectorArea>();
    if (!row)
        engine::logWarning(engine::compose("Didn't attach QuestSelectorArea script. (area id: {0})", areaID));
    // A row that lacks the script or its data is destroyed here, so it never reaches the list.
    if (!row || !row->Initialize(areaID, {this, &QuestSelector::SelectArea})) {
        created->object()->destroy();
        return nullptr;
    }
    // Rows start unmarked; ShowAreas marks one after the whole list is built.
    row->SelectThis(false);
    return row;
}

void QuestSelector::SortNFilterCB_area() {
    if (isProcessingSelector) return;
    // If the area stayed set, ShowAreas would follow its category and undo the player's change of
    // tab.
    specifyArea = -1;
    resetViewToTop_area = true;
    Run(ProcessSelectorUI());
}

// -- Choosing --

void QuestSelector::SelectArea(int areaID, bool callbyAreaList) {
    // With area 4 marked, choosing 7 marks 7, and choosing 7 again enters it. With
    // directlyEnterAreaWhenSelect, one click in the list does both.
    const bool isMarked = areaID == specifyArea;
    if (!isMarked) MarkArea(areaID);
    if (isMarked || (directlyEnterAreaWhenSelect && callbyAreaList)) EnterMarkedArea();
}

void QuestSelector::MarkArea(int areaID) {
    specifyArea = areaID;
    // The remembered quest belonged to the area marked before; kept, it would be looked up in this
    // one by EnterMarkedArea.
    specifyQuest = lastSelectQusetID = -1;
    isFirstTimeSetupQuest = true;
    MarkAreaRows(areaID);

    const auto area = BattleAreaData::GetDataInfo(areaID);
    RefreshAreaUI(area.get());
    if (!area) return;
    // Needed because ShowScreen changes no loaded screen for an empty name: an area without an
    // intro would otherwise keep the previous area's.
    screens.HideAll();
    ShowScreen(area->introPrefabBundle, area->introPrefabAsset, area->isVideo_intro);
    OptionalWidgets::Show(infoRoot, area->keepInfo);
}

void QuestSelector::MarkAreaRows(int areaID) {
    for (BaseScrollViewObject* listed : areaScrollView->GetObjects())
        if (auto* row = dynamic_cast<QuestSelectorArea*>(listed)) row->SelectThis(row->areaID == areaID);
}

void QuestSelector::EnterMarkedArea() {
    // isPreSelect sends the pass to the quests instead of the area list, and isEnteringArea lets
    // it accept a quest that is closed.
    isPreSelect = isEnteringArea = true;
    // The quest last selected in this area wins: 5 stays 5, while -1 leaves the choice to
    // QuestOnEntering.
    specifyQuest = lastSelectQusetID != -1
                       ? lastSelectQusetID
                       : QuestChoice::QuestOnEntering(BattleMapData::GetDataInfos(specifyArea));
    Run(ProcessSelectorUI());
}

void QuestSelector::EnterArea() {
    engine::logInfo("EnterArea:" + std::to_string(specifyArea));
    // Passing the marked area itself makes SelectArea enter it.
    SelectArea(specifyArea, false);
}

void QuestSelector::BackArea() {
    // Without a quest the pass shows the area list; specifyArea stays, so the same area is marked
    // again.
    specifyQuest = -1;
    Run(ProcessSelectorUI());
}

// -- The marked area --

void QuestSelector::RefreshAreaUI(const BattleAreaInformation* area) {
    OptionalWidgets::Write(nameLabel, area ? area->GetName() : "");
    OptionalWidgets::Write(infoLabel, area ? area->GetInfo() : "");
    const bool ends = area && area->time().HasEndDate();
    // An area without an end date hands over no period.
    if (timeHint) timeHint->Setup(ends ? std::optional(area->time()) : std::nullopt);
    DailyLimit::ShowOfArea(area, playLogLimit, playLogInfoBtn);
}

void QuestSelector::ShowPlaysOfAreas() {
    // Also runs when the mop-up page closes, as plays may have been used; it renews the counts in
    // place, without a new pass.
    RefreshAreaUI(BattleAreaData::GetDataInfo(specifyArea).get());
    if (!areaScrollView) return;
    for (BaseScrollViewObject* listed : areaScrollView->GetObjects())
        if (auto* row = dynamic_cast<QuestSelectorArea*>(listed)) row->ShowPlays();
}

void QuestSelector::CheckPlayLogLimitInfo() {
    DailyLimit::Explain(BattleAreaData::GetDataInfo(specifyArea).get());
}
