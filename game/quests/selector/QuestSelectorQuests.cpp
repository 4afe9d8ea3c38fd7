// The quest selector's list of quests, with the area's map behind it.
#include "game/quests/selector/QuestSelector.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/foundation/TimedActions.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/hints/Locker.h"
#include "game/quests/map/QuestMap.h"
#include "game/quests/rules/QuestChoice.h"
#include "game/quests/selector/QuestSelectorQuest.h"
#include "game/shop/cashier/CashierButton.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITabObject.h"
#include "game/ui/screens/UILoading.h"

namespace {

constexpr float REPOSITION_DELAY = 0.3f;

// Filter 2 becomes "tab_2". ListQuests compares this text with the active tab's key, so the bar
// has to be given keys made here.
std::string TabOfFilter(int filter) {
    return "tab_" + std::to_string(filter);
}

// Reverses TabOfFilter: "tab_4" splits into "tab" and "4" and gives 4. A key without a second
// part, or with one that is no number, falls back to the tab's place.
int FilterOfTab(const std::string& key, int place) {
    const std::vector<std::string> parts = engine::split(key, "_");
    return parts.size() < 2 ? place : engine::parseInt(parts[1]).value_or(place);
}

// Rows that are null or carry no UITabObject are left out, so callers may dereference each entry.
std::vector<UITabObject*> TabsOf(const UITab& bar) {
    std::vector<UITabObject*> tabs;
    const auto add = [&](const auto& rows) {
        for (const engine::Component* row : rows)
            if (auto* tab = row ? row->object()->get<UITabObject>() : nullptr) tabs.push_back(tab);
    };
    if (bar.scrollView)
        add(bar.scrollView->GetObjects());
    else if (bar.uiTable)
        add(bar.uiTable->GetAllObjects());
    return tabs;
}

}  // namespace

// -- The list --

engine::Routine<> QuestSelector::SetupQuestList() {
    // The order matters: tabs come first because ListQuests filters by the active one, the map
    // before the rows because nodes are added to it along with them, and centring last because it
    // needs the merged list.
    if (!questUItab || !questScrollView) co_return;
    // Lives as long as the coroutine, so the loading overlay stays over all the waits below and
    // goes at whichever co_return ends it.
    const Hold overlay = UILoading::Open();
    const auto area = BattleAreaData::GetDataInfo(specifyArea);
    const BattleMapData::Quests quests = BattleMapData::GetDataInfos(specifyArea, area.get());
    const int questCount = static_cast<int>(quests.size());

    ShowOffers(area.get());
    // While no quest has been selected, the tabs are built from the area's quests. Centre then
    // replaces the -1, so a later refresh keeps the bar as it is.
    if (lastSelectQusetID == -1) SetupQuestTabs(quests);
    SortLike(questUItab, *questScrollView);
    ShowAreaMap(area.get());
    OptionalWidgets::Show(questUItab, true);
    // A given quest has to bring up its tab before the listing, or its row would be filtered out
    // and nothing could be centred.
    if (specifyQuest != -1)
        ShowQuestTabOf(specifyQuest);
    else
        specifyQuest = QuestChoice::LatestOpenQuest(quests, lastSelectQusetID != -1);

    const Listing listing = co_await ListQuests(quests);
    co_await AwaitQuestList();
    // A first listing, or one with fewer rows than VIEW_SIZE, goes to the start; a refresh of a
    // longer list keeps the player's scroll position.
    const bool toStart = isFirstTimeSetupQuest || listing.rows < VIEW_SIZE;
    questScrollView->MergeUpdate(listing.newRows, toStart ? ScrollTarget::Start : ScrollTarget::Stay);
    co_await AwaitQuestList();

    questScrollView->SetEmptyHint(listing.rows);
    if (listing.rows == 0) ShowEmptyScreen();
    // Passes the number of quests without a row in this tab: 10 quests and 7 rows give 3.
    ShowTower(questCount - listing.rows);
    while (!questUItab->IsInitializeFinished()) co_await engine::nextFrame();
    // Reads the tab objects, hence the wait above until the bar has finished building.
    LockEmptyTabs(quests, listing);

    co_await Centre(listing, questCount);
    isFirstTimeSetupQuest = false;
    co_await AwaitQuestList();
    if (questScrollView->IsRecycleObjectPool || !questScrollView->Grid) co_return;
    Run(MiscUtilities::DelayedLambda0Arg(
        REPOSITION_DELAY, Action(questScrollView->Grid.get(), &engine::Container::layOutLater)));
}

engine::Routine<> QuestSelector::AwaitQuestList() {
    // At least one frame passes before the flag is first read, so a refresh that begins in that
    // time is waited for as well.
    do co_await engine::nextFrame();
    while (questScrollView->refreshing);
}

// The rows that are there are filled anew, one after the other; those left over are destroyed.
engine::Routine<QuestSelector::Listing> QuestSelector::ListQuests(BattleMapData::Quests quests) {
    // The quests are taken by value, so the coroutine owns its list across the frames it waits.
    BaseScrollView::RowList oldRows = questScrollView->GetObjects();
    ListRows::DropGone(oldRows);
    Listing listing;
    std::set<int> listed;
    for (const BattleMapData::Quest& quest : quests) {
        if (quest->displayRule == DisplayRule::FORCE_DISABLE || listed.contains(quest->questID)) continue;
        const bool canOpen = quest->CanOpenQuest();
        // Counted before the tab test, so LockEmptyTabs also learns about tabs that are not
        // showing. A closed quest adds 0 but still creates the entry.
        listing.openByFilter[quest->filter] += canOpen;
        if (TabOfFilter(quest->filter) != questUItab->activeTab) continue;

        // The map gets a node for a closed quest too, while the list gets rows for open ones only.
        MapIconNode* node =
            mapPrefab ? mapPrefab->AddNode(quest, {this, &QuestSelector::SelectQuest}) : nullptr;
        // listing.rows counts filled rows, not visited quests, so a closed quest uses up no old
        // row: with open, closed, open, the third quest takes old row 1.
        BaseScrollViewObject* oldRow = ListRows::At(oldRows, listing.rows);
        QuestSelectorQuest* row = canOpen ? FillQuestRow(oldRow, quest) : nullptr;
        if (!row) continue;

        if (quest->questID == specifyQuest) {
            listing.centreRow = row;
            listing.centreNode = node;
            listing.centrePlace = listing.rows;
        }
        // Reused rows are in the scroll view already; just the created ones have to be merged.
        if (!oldRow) listing.newRows.emplace_back(row);
        listed.insert(quest->questID);
        // Spreads the filling over frames, with a pause after each ROWS_A_FRAME rows.
        if (++listing.rows % ROWS_A_FRAME == 0) co_await engine::nextFrame();
    }
    // With 8 old rows and 5 filled, rows 5, 6 and 7 go.
    for (size_t i = listing.rows; i < oldRows.size(); ++i)
        if (oldRows[i]) oldRows[i]->object()->destroy();
    co_return listing;
}

// Reuses the old row or has the scroll view create one. If the component is absent or refuses the
// quest, the object is destroyed, even a reused one, and null tells ListQuests to go on without
// counting a row.
QuestSelectorQuest* QuestSelector::FillQuestRow(BaseScrollViewObject* oldRow,
                                                const BattleMapData::Quest& quest) {
    BaseScrollViewObject* used = oldRow ? oldRow : questScrollView->CreateObject();
    if (!used) {
        engine::logWarning(engine::compose("Create object failed (quest id: {0})", quest->questID));
        return nullptr;
    }
    auto* row = used->object()->get<QuestSelectorQuest>();
    if (!row)
        engine::logWarning(
            engine::compose("Didn't attach QuestSelectorQuest script. (quest id: {0})", quest->questID));
    if (row && row->Initialize(quest, {this, &QuestSelector::SelectQuest})) return row;
    used->object()->destroy();
    return nullptr;
}

engine::Routine<> QuestSelector::Centre(Listing listing, int questCount) {
    co_await engine::nextFrame();
    // A chosen quest that is closed has no row, but its area has been shown, too.
    if (lastSelectQusetID == -1) lastSelectQusetID = specifyQuest;
    if (QuestSelectorQuest* row = listing.centreRow) {
        lastSelectQusetID = row->questID;
        // If VIEW_CENTER_RANGE were 2, places 0 and 1 would be near the start and, of 10 quests,
        // places 8 and 9 near the end. Such rows are not centred.
        const bool isNearAnEnd =
            listing.centrePlace < VIEW_CENTER_RANGE || listing.centrePlace >= questCount - VIEW_CENTER_RANGE;
        if (!isNearAnEnd && listing.rows > VIEW_SIZE && listing.rows - VIEW_SIZE >= row->questID) {
            engine::logWarning("Center this");
            row->CenterOnThis();
        }
    }
    // The map node is centred even where the list stays put.
    if (listing.centreNode) listing.centreNode->CenterOnThis();
}

// -- Around the list --

void QuestSelector::SetupQuestTabs(const BattleMapData::Quests& quests) {
    UITab::Keys tabs;
    for (const int filter : BattleMapData::GetMapFilterList(quests)) tabs.push_back(TabOfFilter(filter));
    // An area without filters still gets one tab, "tab_0", so the bar is not initialized empty.
    if (tabs.empty()) tabs.push_back(TabOfFilter(0));
    questUItab->SetForceInitialize();
    questUItab->Initialize("BattleQuest", tabs, false, {this, &QuestSelector::SortNFilterCB_quest});
}

void QuestSelector::ShowQuestTabOf(int questID) {
    // An unknown quest leaves the active tab alone.
    if (const auto quest = BattleMapData::GetDataInfo(specifyArea, questID))
        ShowTab(questUItab, TabOfFilter(quest->filter));
}

// A tab without an open quest names the quest that opens it; that one is found by the tab's place in the bar.
void QuestSelector::LockEmptyTabs(const BattleMapData::Quests& quests, const Listing& listing) {
    const std::vector<UITabObject*> tabs = TabsOf(*questUItab);
    for (int place = 0; place < std::ssize(tabs); ++place) {
        UITabObject& tab = *tabs[place];
        const auto open = listing.openByFilter.find(FilterOfTab(tab.key, place));
        // A filter missing from the counts is treated like one with 0 open quests.
        const bool isActive = open != listing.openByFilter.end() && open->second > 0;

        const auto first = isActive ? nullptr : BattleMapData::GetFirstMatchFilterQuest(place, quests);
        if (first && tab.locker) MapNodes::NameObstacle(tab.locker->get<Locker>(), first->preBattle);
        if (tab.btn) tab.btn->SetStateCustom(isActive, tab.locker);
    }
}

void QuestSelector::ShowOffers(const BattleAreaInformation* area) {
    if (!cashierBtnForList) return;
    // Without an area the list becomes empty, which also hides the button.
    cashierBtnForList->cashierIDs = area ? area->cashierIDs : std::vector<int>();
    OptionalWidgets::Show(cashierBtnForList, !cashierBtnForList->cashierIDs.empty());
}

// An area without a map keeps its intro.
void QuestSelector::ShowAreaMap(const BattleAreaInformation* area) {
    // Reset first, so that each early return leaves null; ListQuests and SelectQuest test for it
    // before they use the map.
    mapPrefab = nullptr;
    if (!area) return;
    if (area->mapPrefabAsset.empty()) {
        screens.HideAll();
        ShowScreen(area->introPrefabBundle, area->introPrefabAsset, area->isVideo_intro);
        return;
    }
    const engine::Object* screen = ShowScreen(area->mapPrefabBundle, area->mapPrefabAsset, area->isVideo_map);
    mapPrefab = screen ? screen->get<QuestMap>() : nullptr;
    if (!mapPrefab) return;
    // ListQuests adds the nodes again, so those of an earlier listing have to go.
    mapPrefab->ClearNode();
    // A map that is new has to join in the screen's lift.
    const auto top = GetOpeningViewFlowInfo();
    if (top && top->viewFlow && top->object->getBelow<QuestSelector>() == this)
        PutUIToTheTop(top->object, top->viewFlow);
}

void QuestSelector::ShowTower(int unlisted) {
    if (!towerTop || !towerFog) return;
    // The two exclude each other: with towerFogExploreCount at 3, 3 unlisted quests show the top
    // and 4 show the fog.
    towerTop->setActive(unlisted <= towerFogExploreCount);
    towerFog->setActive(unlisted > towerFogExploreCount);
}

void QuestSelector::SortNFilterCB_quest() {
    // With the old quest kept, SetupQuestList would switch back to that quest's tab. Cleared, it
    // picks the latest open quest, and the flag below makes the new list begin at its start.
    specifyQuest = -1;
    isFirstTimeSetupQuest = true;
    RefreshAreaUI(BattleAreaData::GetDataInfo(specifyArea).get());
    Run(SetupQuestList());
}

// -- Into a quest, and back --

void QuestSelector::EnterQuest() {
    engine::logInfo(engine::compose("Enter {0}-{1}", specifyArea, specifyQuest));
    SelectQuest(specifyArea, specifyQuest);
}

void QuestSelector::SelectQuest(int areaID, int questID) {
    // Stored before ForceIntoQuest, because PrepareAskOk takes area and quest from these fields,
    // not from arguments.
    specifyArea = areaID;
    specifyQuest = lastSelectQusetID = questID;
    if (MapIconNode* node = mapPrefab ? mapPrefab->GetNode(questID) : nullptr) node->CenterOnThis();

    ForceIntoQuest(areaID, questID, {this, &QuestSelector::SortNFilterCB_quest},
                   {this, &QuestSelector::RefreshQuotes}, {this, &QuestSelector::PrepareAskOk}, {},
                   _selectQuestType);
}

void QuestSelector::RefreshQuotes() {
    ShowPlaysOfAreas();
    // A hidden list is not rebuilt; the plays of the areas are updated either way.
    if (questScrollView && questScrollView->object()->isActiveInScene()) Run(SetupQuestList());
}

void QuestSelector::PrepareAskOk() {
    // Without a lobby nothing happens. The last handler reads the fields when it runs, so it
    // selects whichever quest is current then.
    if (LobbyMode* lobby = LobbyMode::instance())
        lobby->questEntry.EnterBattleInit(specifyArea, specifyQuest, selectQuestType(),
                                          {this, &QuestSelector::ExitBattleCB},
                                          {this, [this] { SelectQuest(specifyArea, specifyQuest); }});
}

void QuestSelector::ExitBattleCB() {
    isPreSelect = true;
    RequestProgress();
}
