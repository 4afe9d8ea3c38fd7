/*
 * Shows entries as rows that are made once and used again. Fill applies the order, hides the
 * template, then has ShowRow find or make a row for each entry before the caller's setup writes
 * into it. The vector `objects` ties it together: position i belongs to entry i, and rows beyond
 * the count stay there hidden. Layout, empty hint and end callback follow only after _refresh has
 * waited two frames.
 */
#include "game/ui/lists/BaseUITable.h"

#include <algorithm>

#include "engine/widgets/Table.h"
#include "game/foundation/SceneHelpers.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/lists/ListFrame.h"
#include "game/ui/lists/Rows.h"

// Also runs before a fill: screens fill their tables while they are still hidden.
void BaseUITable::Prepare() {
    SetSort(currentSortFunc ? currentSortFunc : BaseScrollView::SortByNumericNameDesc);
    if (ObjectPrefab) ObjectPrefab->object()->setActive(false);
}

engine::Routine<> BaseUITable::Fill(int count, SetupFunction setup, std::function<void()> endCallback) {
    Prepare();
    // Null references have to go first: ShowRow would take one for a missing row and append its
    // replacement at the end, out of step with the entries.
    ListRows::DropGone(objects);
    _counter = 0;
    bool res = false;
    for (int i = 0; i < count; ++i) {
        BaseUITableObject* row = ShowRow(i);
        if (!row) continue;
        if (setup) setup(i, row, res);
        ++_counter;
    }
    // With five rows and a count of three, rows 3 and 4 are hidden and kept for a longer fill.
    for (int i = count; i < std::ssize(objects); ++i)
        if (objects[i]) objects[i]->object()->setActive(false);

    co_await _refresh();
    SetEmptyHint(_counter);
    if (endCallback) endCallback();
}

BaseUITableObject* BaseUITable::ShowRow(int index) {
    if (BaseUITableObject* row = GetObject(index)) {
        row->object()->setActive(true);
        return row;
    }
    BaseUITableObject* row = CreateObject();
    if (!row) return nullptr;
    // The number of rows filled so far becomes the id, so after seven rows the new one is
    // "000007". A template with an id of its own passes that on instead.
    if (row->uid.empty()) row->SetupUID(ListRows::DefaultUID(_counter));
    AddObject(row);
    return row;
}

// A table container measures its rows, which may take another frame to fill themselves.
engine::Routine<> BaseUITable::_refresh() {
    const bool measures = dynamic_cast<engine::Table*>(Grid.get()) != nullptr;
    if (measures)
        Grid->layOutLater();  // new rows are never drawn on a heap
    else if (Grid)
        Grid->layOut();
    co_await engine::nextFrame();
    if (measures) Grid->layOut();
    co_await engine::nextFrame();
    if (Grid) ListFrame::RefitAround(*Grid->object());
}

void BaseUITable::Refresh() {
    if (object()->isActiveInScene()) start(_refresh());
}

void BaseUITable::Clear() {
    // The member is already empty when the first row is destroyed.
    for (const auto& row : std::exchange(objects, {}))
        if (row) row->object()->destroy();
}

void BaseUITable::AddObject(BaseUITableObject* obj) {
    if (std::find(objects.begin(), objects.end(), obj) == objects.end()) objects.emplace_back(obj);
    obj->BaseTable = this;
    obj->object()->setActive(true);
}

BaseUITableObject* BaseUITable::CreateObject() {
    return CreateObject(ObjectPrefab->object());
}

BaseUITableObject* BaseUITable::CreateObject(engine::Object* prefab) {
    if (!prefab->get<BaseUITableObject>()) return nullptr;
    return ListRows::Create(prefab, Grid->object())->get<BaseUITableObject>();
}

// The parameter is a copy, so Prepare can pass currentSortFunc itself.
void BaseUITable::SetSort(engine::Container::Comparison sortFunc) {
    currentSortFunc = std::move(sortFunc);
    if (Grid) Grid->order = currentSortFunc;
}

void BaseUITable::SetEmptyHint(int listSize, const std::string& hint) {
    ListRows::ShowEmptyHint(HintEmptyLabel, listSize, hint);
    for (engine::Object* shown : HintEmptyObject) MiscUtilities::SwitchState(shown, listSize < 1);
}

BaseUITableObject* BaseUITable::GetObject(int index) const {
    return ListRows::At(objects, index);
}

BaseUITableObject* BaseUITable::GetObject(std::string_view uuid) const {
    return ListRows::WithUID(objects, uuid);
}

BaseUITableObject* BaseUITable::GetLastObject() const {
    // In an empty table the index is -1, which gives null. After a shorter fill this may be a
    // hidden row.
    return GetObject(static_cast<int>(objects.size()) - 1);
}
