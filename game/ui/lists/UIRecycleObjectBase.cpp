/*
 * Fills one cell of a grid with an entry and puts it in its place. FillItem runs the screen's
 * set-up, clears the button handlers on the cell's object, then stores the index, moves the cell
 * and decides whether it shows. All of this goes through the grid, so setGrid has to be called
 * before the first fill. UpdateItem repeats the fill with the line and place that the last one
 * stored.
 */
#include "game/ui/lists/UIRecycleObjectBase.h"

#include "engine/scene/Object.h"
#include "game/ui/lists/UIEventNotifyHelper.h"
#include "game/ui/lists/UIRecycleGrid.h"

void UIRecycleObjectBase::setGrid(UIRecycleGrid* grid) {
    m_grid = grid;
}

engine::Component* UIRecycleObjectBase::handleUI() const {
    return m_grid ? m_grid->handleUI.get() : nullptr;
}

void UIRecycleObjectBase::SetFirstItemData(const RecycleEntries&, int index) {
    m_index = index;
}

void UIRecycleObjectBase::FillItem(const RecycleEntries& datas, int index, int gridIndex, int lineIndex,
                                   engine::Panel* panel) {
    RunSetup(datas, index, panel);
    UIEventNotifyHelper::UnRegistUIButton(object());
    TakePlace(datas, index, gridIndex, lineIndex);
}

void UIRecycleObjectBase::RunSetup(const RecycleEntries& datas, int index, engine::Panel* panel) {
    m_grid->setupFunc(datas, index, this, panel);
}

void UIRecycleObjectBase::TakePlace(const RecycleEntries& datas, int index, int gridIndex, int lineIndex) {
    m_index = index;
    SetItemPositionByIndex(gridIndex, lineIndex);
    // Cells are reused, so the title of the previous entry has to go even if this one has none.
    m_titleData.reset();
    const bool hasTitle = lineIndex == 0 && m_grid->TryGetTitleData(gridIndex, m_titleData);
    // A title keeps the first cell of a line visible although its entry is empty or missing.
    object()->setActive(hasTitle || (index < std::ssize(datas) && datas[index].has_value()));
}

void UIRecycleObjectBase::SetItemPositionByIndex(int gridIndex, int lineIndex) {
    line = gridIndex;
    placeInLine = lineIndex;
    // When the grid gives no position for its kind of movement, the cell stays where it is.
    if (const auto position = m_grid->CellPosition(gridIndex, lineIndex))
        object()->setLocalPosition(*position);
}

bool UIRecycleObjectBase::IsIndexExit() const {
    return m_grid && m_index < std::ssize(m_grid->GetDatas());
}

bool UIRecycleObjectBase::UpdateItem() {
    if (!IsIndexExit()) return false;
    FillItem(m_grid->GetDatas(), m_index, line, placeInLine, nullptr);
    return true;
}
