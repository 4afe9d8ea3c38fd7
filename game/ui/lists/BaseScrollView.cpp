/*
 * Fills, changes and orders the rows of a list. For a plain list, Fill() reuses the rows in
 * Objects by index, creates those that lack, hides the surplus and then waits for the refresh that
 * lays them out. Adding and removing work on the same Objects, with DestroyRows() as the common
 * way out. A recycled list hands its entries to RecycleGrid instead, and creating single rows is
 * refused there.
 */
#include "game/ui/lists/BaseScrollView.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchState.h"
#include "game/ui/lists/ListFrame.h"

// Also runs before a fill: screens fill their lists while they are still hidden.
void BaseScrollView::Prepare() {
    // Keeps an order chosen earlier through SetSort(); the descending default is for a list that
    // has none yet.
    SetSort(currentSortFunc ? currentSortFunc : SortByNumericNameDesc);
    DisableSupportUI();
}

void BaseScrollView::DisableSupportUI() {
    // The flag is set only when there is a template, so one assigned later is still hidden by the
    // next call.
    if (ObjectPrefab && !std::exchange(isDisableSupportUI, true)) ObjectPrefab->object()->setActive(false);
}

// -- Filling --

engine::Routine<> BaseScrollView::Fill(int count, RowSetup setup, std::function<void()> endCallback,
                                       ScrollTarget toTop, float toValue) {
    Prepare();
    // Rows destroyed elsewhere leave empty references; without them, index i leads to a row that
    // can be reused for entry i.
    ListRows::DropGone(Objects);
    _counter = 0;
    for (int i = 0; i < count; ++i) FillRow(i, setup);
    // Surplus rows are kept for a later fill: with 5 entries after 8, rows 5 to 7 are hidden.
    for (int i = count; i < std::ssize(Objects); ++i)
        if (Objects[i]) Objects[i]->object()->setActive(false);

    // The hint and the callback wait for this, so the callback finds the rows in their places.
    co_await _refresh(toTop, toValue);
    SetEmptyHint(_counter);
    if (endCallback) endCallback();
}

void BaseScrollView::FillRow(int index, const RowSetup& setup) {
    const bool isNew = index >= std::ssize(Objects);
    const engine::Ref<BaseScrollViewObject> row = isNew ? CreateObject() : GetObject(index);
    if (!row) return;
    bool res = true;
    setup(index, row, res);
    // Asked again, in case the set-up has destroyed the row.
    if (!row) return;
    if (isNew) {
        // The rows are sorted by id, so one whose set-up gave none gets a default before it joins
        // the list.
        if (row->uid.empty()) row->SetupUID(ListRows::DefaultUID(_counter));
        AddObject(row);
    }
    // Must follow AddObject(), which shows the row whatever `res` says.
    row->object()->setActive(res);
    if (res) ++_counter;
}

void BaseScrollView::CreateRecycle(RecycleEntries list, CellClass t, UIRecycleGrid::SetupFunction setupFunc,
                                   bool isInitSetting) {
    if (!IsRecycleObjectPool) return;
    RecycleGrid->CreateScrollView(std::move(list), std::move(t), std::move(setupFunc), isInitSetting);
    if (!scrollViewBar) return;
    // When all entries fit there is nothing to scroll, so the bar is hidden and its set-up
    // skipped.
    const bool isNeeded = !RecycleGrid->slots().AllFit();
    scrollViewBar->object()->setActive(isNeeded);
    if (!isNeeded) return;
    scrollViewBar->ResetBar();
    scrollViewBar->Setup(ScrollView);
}

void BaseScrollView::SetEmptyHint(int listSize, const std::string& hint) {
    ListRows::ShowEmptyHint(HintEmptyLabel, listSize, hint);
    ListFrame::RefitAround(*object());
}

// -- Single rows --

bool BaseScrollView::MayCreateRows() const {
    // Asking a recycled list for a single row is a caller's mistake, so it is logged as well as
    // refused.
    if (IsRecycleObjectPool) engine::logError("[CreateObject] IsRecycleObjectPool");
    return !IsRecycleObjectPool;
}

BaseScrollViewObject* BaseScrollView::CreateObject() {
    if (!MayCreateRows()) return nullptr;
    if (ObjectPrefab) return CreateObject(ObjectPrefab->object());
    engine::logError("ObjectPrefab is missing.");
    return nullptr;
}

BaseScrollViewObject* BaseScrollView::CreateObject(engine::Object* prefab) {
    // The prefab is checked before it is copied, since the new row's component is used without a
    // check below.
    if (!MayCreateRows() || !prefab->get<BaseScrollViewObject>()) return nullptr;
    auto* row = ListRows::Create(prefab, Grid->object())->get<BaseScrollViewObject>();
    row->BaseScrollView = this;  // its first set-up may ask whether it stands in a list
    return row;
}

void BaseScrollView::AddObject(BaseScrollViewObject* obj) {
    // Adding a row twice leaves one entry, but links and shows it again.
    if (std::find(Objects.begin(), Objects.end(), obj) == Objects.end()) Objects.emplace_back(obj);
    obj->BaseScrollView = this;
    obj->object()->setActive(true);
}

void BaseScrollView::DestroyRows(const std::function<bool(BaseScrollViewObject*)>& isDoomed) {
    // Goes over a copy, so Objects may change while rows are being destroyed. Empty references are
    // skipped, so isDoomed is never given null.
    for (const auto& row : RowList(Objects))
        if (row && isDoomed(row)) row->object()->destroy();
    ListRows::DropGone(Objects);
}

void BaseScrollView::Clear() {
    if (IsRecycleObjectPool) {
        RecycleGrid->ClearAll();
        if (scrollViewBar) scrollViewBar->object()->setActive(false);
        return;
    }
    DestroyRows([](BaseScrollViewObject*) { return true; });
    Refresh();
}

void BaseScrollView::MergeUpdate(const RowList& objs, ScrollTarget toTop) {
    // A row goes if its id is in objs but the row itself is not. With rows a and b, and objs
    // holding a new a and a c, the old a is destroyed, b stays, and the new a and c are added
    // below.
    DestroyRows([&](BaseScrollViewObject* row) {
        return ListRows::WithUID(objs, row->uid) && std::find(objs.begin(), objs.end(), row) == objs.end();
    });
    for (const auto& row : objs)
        if (row) AddObject(row);
    Refresh(toTop);
}

void BaseScrollView::RemoveOld(const RowList& objs, ScrollTarget toTop) {
    // Adds nothing from objs, unlike MergeUpdate().
    DestroyRows([&](BaseScrollViewObject* row) { return !ListRows::WithUID(objs, row->uid); });
    Refresh(toTop);
}

bool BaseScrollView::Remove(std::string_view uid) {
    return RemoveList({std::string(uid)});
}

bool BaseScrollView::RemoveList(const std::vector<std::string>& uidList) {
    std::vector<BaseScrollViewObject*> found;
    for (BaseScrollViewObject* row : Objects)
        if (row && found.size() < uidList.size() && std::ranges::count(uidList, row->uid) > 0)
            found.push_back(row);
    // Nothing has been destroyed yet, so when too few rows are found the list stays as it was.
    if (found.size() < uidList.size()) return false;
    DestroyRows([&](BaseScrollViewObject* row) { return std::ranges::count(found, row) > 0; });
    Refresh();
    return true;
}

void BaseScrollView::RemoveOldest() {
    // Makes index 0 a living row. In an empty list the oldest is null, which matches no row, so
    // nothing happens. The remaining rows are not laid out here.
    ListRows::DropGone(Objects);
    DestroyRows([oldest = GetObject(0)](BaseScrollViewObject* row) { return row == oldest; });
}

// -- Order and look-ups --

void BaseScrollView::SetSort(engine::Container::Comparison sortFunc) {
    if (IsRecycleObjectPool) return;
    currentSortFunc = std::move(sortFunc);
    if (Grid) Grid->order = currentSortFunc;
}

BaseScrollView::RowList BaseScrollView::GetObjects() const {
    return IsRecycleObjectPool ? RecycleGrid->GetObjects() : Objects;
}

std::vector<engine::Object*> BaseScrollView::GetSortObjects() const {
    if (!IsRecycleObjectPool) return Grid->childList();
    std::vector<engine::Object*> cells = RecycleGrid->childList();
    // A cell under the player's finger is out of its place in the order, so it is left out while
    // the drag lasts.
    if (const engine::WidgetTouch* touch = engine::touches().current(); touch && touch->isDragging)
        std::erase(cells, touch->pressed.get());
    return cells;
}

void BaseScrollView::GetPanelSize(float& x, float& y) const {
    x = ScrollView->panel()->view().height();
    y = ScrollView->panel()->view().width();
}
