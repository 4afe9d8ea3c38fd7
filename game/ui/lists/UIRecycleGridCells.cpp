// The cells of a recycled grid: taken from the pool by a fill, and filled anew when their slot has moved.
#include "game/ui/lists/UIRecycleGrid.h"

#include <stdexcept>

#include "engine/motion/TweenScale.h"
#include "engine/widgets/Panel.h"
#include "game/ui/lists/BaseScrollViewObject.h"

namespace {

constexpr float POP_SECONDS = 0.15f;

}  // namespace

// The pool is made once; later calls return at the first line. The pool object stands beside the
// grid, not in it, so that stored cells don't count among the grid's children.
void UIRecycleGrid::CreatePool() {
    if (m_poolGo) return;
    m_poolGo = engine::createObject("pool", object()->parent());
    // The zero scale keeps whatever is parented here out of sight, whatever its own scale is.
    m_poolGo->setLocalScale({0, 0, 0});
    const auto create = [this] { return engine::copyObject(&*itemTemplate, m_poolGo); };
    const auto reset = [this](const engine::Ref<engine::Object>& cell) {
        cell->setActive(false);
        cell->setParent(m_poolGo, engine::Placement::KeepLocal);
    };
    m_itemCOPool.Init(1, create, reset);
}

void UIRecycleGrid::StoreAllItem() {
    // The exchange empties m_items before the first cell is stored, so the fills that follow count
    // from cell 0. Cells whose object is gone are skipped.
    for (const Cell& cell : std::exchange(m_items, {}))
        if (cell) m_itemCOPool.Store(cell->object());
}

// With 6 lines of 3 there are 18 places, but 10 entries get only 10 cells.
int UIRecycleGrid::CellCount() const {
    return std::min(m_slots.m_maxArrangeNum * PerLine(), static_cast<int>(m_datas.size()));
}

// A cell that has no entry in a partial last line stays in the line that its slot had before.
int UIRecycleGrid::EntryIn(int cell) const {
    const int index = m_slots.LineIn(cell / PerLine()) * PerLine() + cell % PerLine();
    return index < std::ssize(m_datas) ? index : index - m_slots.m_maxArrangeNum * PerLine();
}

void UIRecycleGrid::AddItems() {
    StoreAllItem();
    while (std::ssize(m_items) < CellCount()) AddOneItem();
    m_isAsyncLoadDone = true;
}

engine::Routine<> UIRecycleGrid::AddItemsAsync() {
    StoreAllItem();
    m_isAsyncLoadDone = false;
    m_scrollViewDrag->setEnabled(false);
    // The number of cells made so far is also the number of the next one. The target is worked out
    // again each frame, so a change in the entries is noticed.
    while (std::ssize(m_items) < CellCount()) {
        AddOneItem();
        co_await engine::nextFrame();
    }
    // Set only after the last cell: a fill that was stopped midway is begun anew frame by frame,
    // while after a complete one ResetToBegin uses AddItems.
    m_isNotNeedAsync = true;
    EndAsyncFill();
}

void UIRecycleGrid::EndAsyncFill() {
    m_scrollViewDrag->setEnabled(true);
    m_isAsyncLoadDone = true;
}

void UIRecycleGrid::AddOneItem() {
    // This has to come before the push_back, since the size is the number of the new cell.
    const int index = EntryIn(static_cast<int>(m_items.size()));
    engine::Object* place = m_itemCOPool.GetObject();
    const Cell cell = m_loopGridType.find(place);
    if (!cell) throw std::runtime_error("UI上面沒有" + m_loopGridType.name);
    m_items.push_back(cell);
    // The fill below reaches the set-up and the position through the grid, so the cell must know
    // it first.
    cell->setGrid(this);
    cell->SetFirstItemData(m_datas, index);
    cell->InitItem();
    place->setParent(object(), engine::Placement::KeepLocal);
    place->setLocalScale({1, 1, 1});
    // Activated before the fill, because the fill hides a cell that has neither an entry nor a
    // title.
    place->setActive(true);
    Fill(*cell, index);
    // Tested again, as the screen's set-up has run since and the cell may be gone.
    if (!cell || !cell->InitPopupAnimation) return;
    place->setLocalScale({0, 0, 0});
    engine::TweenScale::begin(place, POP_SECONDS, {1, 1, 1});
}

// Cells that are still growing would make the list look shorter than it is.
void UIRecycleGrid::FinishPopping() {
    for (const Cell& cell : m_items)
        if (cell && cell->InitPopupAnimation) engine::TweenScale::begin(cell->object(), 0, {1, 1, 1});
}

void UIRecycleGrid::Fill(UIRecycleObjectBase& cell, int index) {
    cell.FillItem(m_datas, index, index / PerLine(), index % PerLine(), m_panel);
}

// However far the list has jumped, each cell is filled at most once.
void UIRecycleGrid::RefillMovedCells() {
    // During a fill over several frames there are fewer cells than CellCount() says, hence the
    // smaller of the two.
    for (int cell = 0; cell < std::min<int>(CellCount(), std::ssize(m_items)); ++cell) {
        const int index = EntryIn(cell);
        const bool exists = index >= 0 && index < std::ssize(m_datas);
        if (exists && m_items[cell] && m_items[cell]->index() != index) Fill(*m_items[cell], index);
    }
}

std::optional<glm::vec3> UIRecycleGrid::CellPosition(int gridIndex, int lineIndex) const {
    const float along = GetSpliteSpaceByIndex(gridIndex) + Pitch() * static_cast<float>(gridIndex);
    const auto across = static_cast<float>(lineIndex);
    if (IsHorizontal()) return glm::vec3(along, -cellHeight * across, 0);
    if (m_moveType == engine::Movement::Vertical) return glm::vec3(cellWidth * across, -along, 0);
    return std::nullopt;
}

// Goes from the last cell back to the first one of the lowest line held. With 12 cells and first =
// 3 it visits 2, 1, 0, 11 and so on down to 3. Cells of other classes are left out, and with no
// cells the remainder by zero is not reached.
std::vector<engine::Ref<BaseScrollViewObject>> UIRecycleGrid::GetObjects() const {
    const int count = static_cast<int>(m_items.size());
    const int first = m_slots.m_maxArrangeNum > 0 ? m_slots.SlotOf(m_slots.MinIndex()) * PerLine() : 0;
    std::vector<engine::Ref<BaseScrollViewObject>> rows;
    for (int i = count - 1; i >= 0; --i)
        if (auto* row = dynamic_cast<BaseScrollViewObject*>(m_items[(first + i) % count].get()))
            rows.emplace_back(row);
    return rows;
}
