// How the mop-up page fills the list of its tab. The template decides which lists are recycled.
#include "game/quests/mopup/QuestPrepareUIForMopup.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/masterdata/cards/CardData.h"
#include "game/quests/mopup/QuestSelectorMopup.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

namespace {

// With 70 rows, a plain list pauses after the 30th and the 60th, and so fills over three frames.
constexpr int MOPUP_ROWS_A_FRAME = 30;

// Rows are ordered by the key that CardData's table holds for their card. Two rows of the same
// card share one key, so the stable sort leaves them in their former order; descending is the
// ascending result turned round, which turns such ties round as well.
void SortByCards(MopUpLists::List& list, const std::string& sortType, bool isAscending) {
    engine::Dictionary<std::string, int> places;
    engine::Dictionary<std::string, std::shared_ptr<Card>> cards;
    for (int i = 0; i < std::ssize(list); ++i) {
        places[list[i].card->assetID] = i;
        cards[list[i].card->assetID] = list[i].card;
    }
    CardData::SnapShotTableByUID(sortType, places, cards);
    auto& keys = CardData::GetInstance().snapShotTable;
    std::ranges::stable_sort(list, {}, [&](const auto& entry) { return keys[entry.card->assetID]; });
    if (!isAscending) std::ranges::reverse(list);
    // `keys` refers to the table itself, so it may be cleared only once the sort has read it.
    CardData::ClearSnapShot();
}

}  // namespace

engine::Routine<> QuestPrepareUIForMopup::SetupCoroutine() {
    // Held across the waits below, up to the end of the routine.
    const Hold overlay = UILoading::Open();
    ShowTabs();
    object()->setActive(true);
    if (currentQuestScrollView && currentQuestScrollView->IsRecycleObjectPool)
        co_await SetupRecycleScrollViewCoroutine();
    else if (currentQuestScrollView)
        co_await SetupNormalScrollViewCoroutine();

    // Comes after the list but doesn't depend on its rows: it looks at the unfiltered quests.
    SetupCount();
    UpdateAP();
    SetupTargetOwnItem();
    // Cleared last, since both ways of filling the list read these flags to decide where to
    // scroll.
    isTriggerTab = isFirstEnter = false;
}

void QuestPrepareUIForMopup::ShowTabs() {
    // The value of the enum is the index into the toggles and the pages, so both lists must follow
    // the order of MopUpQuestType.
    const size_t shown = static_cast<size_t>(currentTypeDisplay);
    OptionalWidgets::Show(tabToggleRoot, setupType == SetupType::Card && !isSpecificMopUp());
    for (size_t i = 0; i < defaultTabToggle.size(); ++i) defaultTabToggle[i]->setSilently(i == shown);
    for (size_t i = 0; i < pageRoot.size(); ++i) OptionalWidgets::Show(pageRoot[i], i == shown);
}

// Only the card tab has filters and an order to choose.
QuestPrepareUIForMopup::List QuestPrepareUIForMopup::FilteredAndSorted(bool isAscending) const {
    // Works on a copy: `currentMobUpQuestList` stays whole, so a looser filter can bring rows back
    // later.
    List list = currentMobUpQuestList;
    if (currentTypeDisplay != MopUpQuestType::Card || !sfoHint) return list;
    // Goes out: a card without master data, one that isn't a unit, and one that the filter turns
    // down. The check for missing data must stay first, as the others read through `info`.
    std::erase_if(list, [&](const QuestSelectorMopupData& entry) {
        const Row<CardInformation> info = CardData::GetDataInfo(entry.card->id);
        return !info || info->cardType != static_cast<int>(CardData::Type::Unit) ||
               !info->CanDisplay(sfoHint->filterList, entry.card.get(), sfoHint->isIntersection);
    });
    SortByCards(list, sfoHint->sortType, isAscending);
    return list;
}

// -- A plain list --

engine::Routine<> QuestPrepareUIForMopup::SetupNormalScrollViewCoroutine() {
    // Against the chosen order: the rows are numbered, and a plain list shows the highest number first.
    sortMobUpQuestList = FilteredAndSorted(sfoHint && sfoHint->order == SortOrder::DESCENDING);
    co_await engine::endOfFrame();

    const engine::Ref<BaseScrollView> view = currentQuestScrollView;
    // Rows aren't reused here; each fill starts from an empty list.
    view->Clear();
    int count = 0;
    // Walks a copy, because the loop waits between frames and a new set-up could replace
    // `sortMobUpQuestList` under it.
    for (const QuestSelectorMopupData& entry : List(sortMobUpQuestList)) {
        QuestSelectorMopup* row = CreateRow(entry);
        if (!row) continue;
        // Other tabs get their UID in Initialize. If the player wants 5, 3, 1, the list arrives as
        // 1, 3, 5 with the numbers 0, 1, 2, and number 2, the 5, is on top. `count` passes over
        // rows that failed, so the numbers have no gaps.
        if (currentTypeDisplay == MopUpQuestType::Card) row->SetupUID(std::to_string(count));
        view->AddObject(row);
        if (++count % MOPUP_ROWS_A_FRAME == 0) co_await engine::nextFrame();
    }
    view->SetEmptyHint(count);
    // A new tab or a first visit starts at the top; a refresh asks for the fraction instead.
    view->Refresh(isFirstEnter || isTriggerTab ? ScrollTarget::Start : ScrollTarget::Fraction);
}

// Null if no object came, if it lacks the row script, or if FillRow refused the entry because its
// map or area is missing. The first two are logged. An object that was created but can't be used
// is destroyed here, so the caller just skips the entry.
QuestSelectorMopup* QuestPrepareUIForMopup::CreateRow(const QuestSelectorMopupData& entry) {
    const auto report = [&](const char* what) {
        engine::logWarning(
            engine::compose("{0} (area id:{1} quest id:{2})", what, entry.areaID, entry.questID));
    };
    BaseScrollViewObject* created = currentQuestScrollView->CreateObject();
    auto* row = created ? created->object()->get<QuestSelectorMopup>() : nullptr;
    if (!row) report(created ? "Didn't attach QuestSelectorMopup script." : "Create object failed");
    if (row && FillRow(*row, entry)) return row;
    if (created) created->object()->destroy();
    return nullptr;
}

// -- A recycled list --

engine::Routine<> QuestPrepareUIForMopup::SetupRecycleScrollViewCoroutine() {
    // With the chosen order this time, unlike the plain list: the entries are handed over as they
    // should appear.
    sortMobUpQuestList = FilteredAndSorted(sfoHint && sfoHint->order == SortOrder::ASCENDING);
    // This tab comes back unsorted from FilteredAndSorted, so it is ordered here, highest row ID
    // first.
    if (currentTypeDisplay == MopUpQuestType::Default)
        std::ranges::stable_sort(sortMobUpQuestList, std::greater(), [](const auto& entry) {
            return QuestPlays::RowID(entry.areaID, entry.questID);
        });
    co_await engine::nextFrame();

    // Taken once, after the wait, so the steps below stay with one list even if the tab changes
    // meanwhile.
    const engine::Ref<BaseScrollView> view = currentQuestScrollView;
    // Read before the list is rebuilt, to be restored at the end.
    const float position = view->scrollViewBar ? view->scrollViewBar->GetLastPosition() : 0;
    // Before the early return, so that an empty list is told its count of 0 too.
    view->SetEmptyHint(static_cast<int>(sortMobUpQuestList.size()));
    if (sortMobUpQuestList.empty()) co_return view->Clear();

    view->CreateRecycle<QuestSelectorMopup>(
        sortMobUpQuestList,
        [this](int, const QuestSelectorMopupData& entry, QuestSelectorMopup* row) { FillRow(*row, entry); });
    co_await engine::nextFrame();
    view->RecycleGrid->ResetToBegin();
    while (view->object()->isActiveInScene() && !view->IsAsycLoadInitDone()) co_await engine::nextFrame();
    // The rows load over several frames, so the old position is set after that wait. The wait also
    // ends when the list is hidden, as it might otherwise go on for good.
    if (!isFirstEnter && !isTriggerTab && view->scrollViewBar) view->scrollViewBar->GoPosition(position);
}

// -- Both --

bool QuestPrepareUIForMopup::FillRow(QuestSelectorMopup& row, const QuestSelectorMopupData& entry) {
    // The characters of the whole list, each once and in list order, for paging through profiles:
    // cards A, B, A give A, B. Stays empty on the other tabs.
    std::vector<std::string> characters;
    if (currentTypeDisplay == MopUpQuestType::Card)
        for (const QuestSelectorMopupData& listed : sortMobUpQuestList)
            if (!isAmong(listed.card->assetID, characters)) characters.push_back(listed.card->assetID);

    // Must precede Initialize, which chooses the look of the row by it.
    row.typeDisplay = currentTypeDisplay;
    // A row may be new or have shown another entry before, so its tick is taken from the page's
    // selection.
    row.UpdateSelected(isAmong(entry, selectContents));
    return row.Initialize(entry, {this, &QuestPrepareUIForMopup::QuestSelectCB}, std::move(characters));
}

// Leaves out objects that aren't mop-up rows and rows without an entry, so callers may read the
// entry unchecked.
std::vector<QuestSelectorMopup*> QuestPrepareUIForMopup::ShownRows() const {
    std::vector<QuestSelectorMopup*> rows;
    if (!currentQuestScrollView) return rows;
    for (BaseScrollViewObject* listed : currentQuestScrollView->GetObjects())
        if (auto* row = dynamic_cast<QuestSelectorMopup*>(listed); row && row->questSelectorMopupData())
            rows.push_back(row);
    return rows;
}

void QuestPrepareUIForMopup::ShowTicks() {
    for (QuestSelectorMopup* row : ShownRows())
        row->UpdateSelected(isAmong(*row->questSelectorMopupData(), selectContents));
}

void QuestPrepareUIForMopup::SetupCount() {
    // Counts quests before filtering: a filter that hides every row leaves the buttons on.
    const bool hasQuests = !currentMobUpQuestList.empty();
    countMopUp = 0;
    for (UIButton* button : {btnMopUp.get(), btnSelectAll.get(), btnCancelAll.get()})
        if (button) button->SetStateCustom(hasQuests);
    if (!qualityMopUp) return;
    qualityMopUp->Setup(std::nullopt, maxMopUp, {this, &QuestPrepareUIForMopup::AddMopUpQuality});
    // Read back after Setup, so that page and widget start from the same number.
    countMopUp = qualityMopUp->quality;
    qualityMopUp->SetMinusState(hasQuests, false);
    qualityMopUp->SetPlusState(hasQuests, false);
}

// The stock of the item that the player is after; a tap tells where else to get it.
void QuestPrepareUIForMopup::SetupTargetOwnItem() {
    // Hidden first, so that each early way out leaves it hidden.
    OptionalWidgets::Show(uiCurrency, false);
    if (!uiCurrency || !isSpecificMopUp()) return;
    const Item stock = ClientData::instance().GetItem(specificMopUpID);
    // Keeps its own copy of the ID, since the tap comes long after this method has returned.
    const auto showSources = [itemID = specificMopUpID](UIItem*) {
        uiHooks.lobby.ExecuteCommand(LobbyServices::SPEED_ACCESS, itemID, 1, {});
    };
    OptionalWidgets::Show(uiCurrency, uiCurrency->PreSetup(&stock, 0, showSources));
}
