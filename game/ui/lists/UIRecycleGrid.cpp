// Binding entries and titles. The cells are in UIRecycleGridCells.cpp, scrolling in
// UIRecycleGridScrolling.cpp.
#include "game/ui/lists/UIRecycleGrid.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UIRoot.h"

// Looks up the scroll view and its panel and records the start and the direction from which
// positions are counted. Lengths depend on these, so it has to run before anything is measured;
// m_initiated keeps later bindings from taking a scrolled position as the start.
void UIRecycleGrid::InitPosAndScroll(bool isInitSetting) {
    m_scrollView = object()->parent() ? object()->parent()->get<engine::ScrollView>() : nullptr;
    if (!m_scrollView) engine::logError("No ScrollView");
    m_panel = m_scrollView->panel();
    m_panelInitPos = isInitSetting ? glm::vec3(0) : m_scrollView->object()->localPosition();
    m_initOffset = isInitSetting ? glm::vec2(0) : m_panel->clipOffset();
    m_moveType = m_scrollView->movement;
    if (engine::UIRoot::all().empty()) throw std::runtime_error("a recycled grid requires a UIRoot");

    // The template itself is no cell; just its copies are shown.
    if (itemTemplate) itemTemplate->setActive(false);
    if (!m_scrollViewDrag) {
        engine::Object* catcher = engine::createObject("DragCatcher", m_scrollView->object());
        catcher->layer = object()->layer;
        ModifyDragArea(catcher->add<engine::DragForwarder>());
    }
    if (scrollBarForView) scrollBarForView->Setup(m_scrollView);
    m_initiated = true;
}

// Clearing the flag is enough for the next binding to run InitPosAndScroll again; the entries and
// cells stay until then.
void UIRecycleGrid::InvalidatePanel() {
    m_initiated = false;
    m_groups.ForgetTitles();
}

// The direction decides between cellWidth and cellHeight and is known only after the setup, so a
// call before the first binding does the setup itself.
float UIRecycleGrid::cellLength() {
    if (!m_initiated) InitPosAndScroll(false);
    return Pitch();
}

float UIRecycleGrid::ViewLength() const {
    return m_panel->view().size()[IsHorizontal() ? 0 : 1];
}

float UIRecycleGrid::dataLength() const {
    return Pitch() * static_cast<float>(m_slots.m_dataArrangeNum) + m_groups.WholeSpace();
}

// Ten lines of 200 with 60 of gaps make 2060; in a view of 800 the list moves 1260. A list shorter
// than the view gives 0, as does one without a panel yet.
float UIRecycleGrid::scrollLength() const {
    return m_panel ? std::max(dataLength() - ViewLength(), 0.0f) : 0;
}

// -- Binding --

void UIRecycleGrid::CreateScrollView(RecycleEntries datas, CellClass t, SetupFunction setupFunc,
                                     bool isInitSetting) {
    if (!m_initiated) InitPosAndScroll(isInitSetting);
    // Groups left from a titled binding would still add their gaps between the lines.
    m_groups = {};
    Bind(std::move(datas), std::move(t), std::move(setupFunc));
}

const RecycleEntries& UIRecycleGrid::CreateScrollView(const std::vector<TitledGroup>& dict, CellClass t,
                                                      SetupFunction setupFunc) {
    // cellLength() also sees to the first setup here, before Bind needs the panel to measure the
    // view.
    Bind(m_groups.Flatten(dict, PerLine(), cellLength(), m_splitePadding), std::move(t),
         std::move(setupFunc));
    return m_datas;
}

// The setup function and the cell class are stored before the cells are filled, and the entries
// before SlotData counts their lines.
void UIRecycleGrid::Bind(RecycleEntries datas, CellClass t, SetupFunction setup) {
    setupFunc = std::move(setup);
    m_loopGridType = std::move(t);
    m_datas = std::move(datas);
    if (!itemTemplate) engine::logError("template null");
    SlotData();
    CreatePool();
    ResetToBegin();
}

void UIRecycleGrid::SlotData() {
    // A started line counts as a whole one: 10 entries at 3 a line make (10 + 2) / 3 = 4 lines.
    m_slots = RecycleSlots::For(LinesOf(static_cast<int>(m_datas.size())), ViewLength(), Pitch(), m_cacheNum);
}

// Keeps the cells and the place in the list if the slots are as many as before, all spare lines
// are in use and the grid still listens to the panel's clipping. Otherwise the list is laid out
// anew from its start.
void UIRecycleGrid::RefreshData() {
    const RecycleSlots before = m_slots;
    SlotData();
    const bool isFull = m_slots.m_maxArrangeNum == m_slots.m_fillCount + m_cacheNum;
    const bool keepsCells =
        isFull && CellCount() == std::ssize(m_items) && m_slots.m_maxArrangeNum == before.m_maxArrangeNum;
    if (!keepsCells ||
        m_panel->clipMoved != engine::Handler<engine::Panel*>(this, &UIRecycleGrid::OnPanelLoopClipMove))
        return ResetToBegin();

    // SlotData has made fresh slots, so they are brought back to the line reached before.
    m_slots.ScrollTo(before.m_lastDataIndex);
    for (int cell = 0; cell < std::ssize(m_items); ++cell) {
        const Cell item = m_items[cell];
        // A cell that already shows its entry may update itself in place; if it declines, or now
        // stands for another entry, it is filled again. An empty place is passed over.
        const bool isUpdated = !item || (item->index() == EntryIn(cell) && item->UpdateItem());
        if (!isUpdated) Fill(*item, EntryIn(cell));
    }
    FinishPopping();
    m_scrollView->restrictWithinBounds();  // the list may now end before the view
    OnPanelLoopClipMove(m_panel);
    RefreshScrollBar();
}

void UIRecycleGrid::ClearAll() {
    if (m_addItemTimer) {
        m_addItemTimer.stop();
        // A stopped routine does not reach its own end, so the fill is ended here.
        EndAsyncFill();
    }
    // Goes over a copy, so that code run by hiding a cell may change m_items.
    for (const Cell& cell : std::vector(m_items))
        if (cell) cell->object()->setActive(false);
    m_datas.clear();
    m_slots = {};
    ShowArrows(false, false);
    RefreshScrollBar();
}

// The cells go back to the pool before it is cleared and its object destroyed. The scroll view is
// let go last, since the steps before may still need it, and the cleared flag makes the next
// binding look it up again.
void UIRecycleGrid::ResetChild() {
    ClearAll();
    ResetToBegin();
    StoreAllItem();
    m_itemCOPool.Clear();
    if (m_poolGo) m_poolGo->destroy();
    if (m_scrollViewDrag) m_scrollViewDrag->object()->destroy();
    m_groups = {};
    m_initiated = m_isNotNeedAsync = false;
    m_scrollView = nullptr;
}

// -- Titles --

bool UIRecycleGrid::TryGetTitleData(int spIndex, std::any& result) const {
    const auto found = m_groups.titles().find(spIndex);
    // The result is left untouched when no group starts at this index.
    if (found == m_groups.titles().end()) return false;
    result = found->second;
    return true;
}

// With titles at 0, 4 and 9, index 4 gives 9. The last title, 9, and an index without a title,
// such as 5, give false and come back unchanged in nextIndex.
bool UIRecycleGrid::TryGetNextTitleData(int spIndex, int& nextIndex) const {
    const auto& titles = m_groups.titles();
    const auto next = titles.upper_bound(spIndex);
    const bool exists = titles.contains(spIndex) && next != titles.end();
    nextIndex = exists ? next->first : spIndex;
    return exists;
}

// The title's rank, not its entry: with titles at 0, 4 and 9, index 9 gives 2. An index without a
// title gives the number of titles, here 3.
int UIRecycleGrid::GetTitleIndex(int spIndex) const {
    return static_cast<int>(std::distance(m_groups.titles().begin(), m_groups.titles().find(spIndex)));
}
