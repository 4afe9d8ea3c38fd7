// How a recycled grid follows its scroll view, and moves it.
#include "game/ui/lists/UIRecycleGrid.h"

#include "engine/base/Rounding.h"
#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/UIRoot.h"
#include "game/foundation/SceneHelpers.h"
#include "game/ui/lists/UIEventNotifyHelper.h"

namespace {

constexpr int CATCHER_DEPTH = -100;
constexpr float NEARLY_AT_END = 0.05f;  // of a cell: there the down arrow goes

}  // namespace

void UIRecycleGrid::ResetToBegin() {
    if (!m_scrollView) return;  // never bound
    // Unhooked while position and clip offset are set one after the other: a call in between would
    // work out a line from a half reset panel.
    m_panel->clipMoved = nullptr;
    m_scrollView->stopMoving();
    m_scrollView->object()->setLocalPosition(m_panelInitPos);
    m_panel->setClipOffset(m_initOffset);
    m_panel->clipMoved = {this, &UIRecycleGrid::OnPanelLoopClipMove};
    m_slots.Rewind();
    FixBoxPostion();
    ResetArrows();
    RefreshScrollBar();

    // A list with fewer lines than the view holds returns to its start after a drag. In the other
    // case the handlers are set to null, which also removes those of an earlier, shorter list.
    const bool springsBack =
        !m_scrollView->disableDragIfFits && m_slots.m_dataArrangeNum < m_slots.m_fillCount;
    m_scrollView->dragFinished = springsBack ? engine::Handler<>(this, &UIRecycleGrid::SpringBack) : nullptr;
    m_scrollView->momentumMoved = m_scrollView->dragFinished;

    // An earlier fill must end before either kind of new one, or it would go on adding cells to
    // the new list.
    m_addItemTimer.stop();
    if (m_isNotNeedAsync || !asyncLoad || engine::UIRoot::all().empty()) return AddItems();
    // On the root it goes on while the grid is hidden.
    m_addItemTimer = engine::UIRoot::all().front()->start(AddItemsAsync());
}

void UIRecycleGrid::SpringBack() {
    engine::Spring::begin(m_panel->object(), m_panelInitPos, engine::ScrollView::SPRING_STRENGTH);
}

void UIRecycleGrid::ResetArrows() {
    const auto movesBy = [this](engine::Object* arrow, int lines) {
        if (!arrow) return;
        const auto move = [this, lines](engine::Object*) { MoveRelative(m_slots.m_lastDataIndex + lines); };
        UIEventNotifyHelper::RegistUIButton(arrow, {this, move});
    };
    movesBy(upArrow, -1);
    movesBy(downArrow, 1);
    ShowArrows(false, !m_slots.AllFit());
}

void UIRecycleGrid::ShowArrows(bool up, bool down) {
    MiscUtilities::SwitchState(upArrow, up);
    MiscUtilities::SwitchState(downArrow, down);
}

void UIRecycleGrid::RefreshScrollBar() {
    if (!scrollBarForView) return;
    scrollBarForView->Refresh(m_slots.m_dataArrangeNum, m_slots.m_fillCount, m_slots.m_lastDataIndex,
                              m_slots.m_floorFillCount);
}

// -- Following --

void UIRecycleGrid::OnPanelLoopClipMove(engine::Panel* panel) {
    // The panel moves left or up as the list advances, so the distance is -x or +y.
    const glm::vec3 way = panel->object()->localPosition() - m_panelInitPos;
    // Beyond the start counts as the start: a fling may get there from any line in one step.
    const int line = CalDistance(std::max(IsHorizontal() ? -way.x : way.y, 0.0f));
    // Without a change of line the cells and the bar stay as they are.
    if (!m_slots.ScrollTo(line)) return;
    RefillMovedCells();
    RefreshScrollBar();
}

// Gives the first visible line.
int UIRecycleGrid::CalDistance(float distance) {
    FixBoxPostion();
    constexpr float ROUNDING = 0.01f;  // a move by whole lines must not end a hair before one
    const int line = engine::cut((distance - GetSplitSpaceByDist(distance) + ROUNDING) / Pitch());
    // With a pitch of 100 and a scroll length of 1000, the up arrow shows from a distance of 50
    // and the down arrow goes at 995.
    ShowArrows(line > 0 || distance >= Pitch() / 2, distance < scrollLength() - NEARLY_AT_END * Pitch());
    return line;
}

void UIRecycleGrid::ModifyDragArea(engine::DragForwarder* ds) {
    m_scrollViewDrag = ds;
    // The size of the area comes from the panel, so a grid that isn't bound yet has to be set up
    // here.
    if (!m_panel) InitPosAndScroll(false);
    auto* marker = ds->object()->getOrAdd<engine::Widget>();
    marker->setDepth(CATCHER_DEPTH);
    marker->setSize(glm::ivec2(engine::Widget::SMALLEST));
    // The collider must exist before FixBoxPostion, which moves only an object that has one.
    auto* area = ds->object()->getOrAdd<engine::BoxCollider>();
    area->size = {m_panel->view().size(), area->size.z};
    FixBoxPostion();
}

void UIRecycleGrid::FixBoxPostion() {
    if (m_scrollViewDrag && m_scrollViewDrag->object()->get<engine::BoxCollider>())
        m_scrollViewDrag->object()->setLocalPosition({m_panel->view().centre(), 0});
}

// -- Moving --

void UIRecycleGrid::MoveToIndex(int index) {
    MoveRelative(LinesOf(index));
}

void UIRecycleGrid::MoveRelative(int delta) {
    if (!m_scrollView) return;
    m_scrollView->stopMoving();
    const auto lines = static_cast<float>(delta - m_slots.m_lastDataIndex);
    const bool isVertical = m_scrollView->canMoveVertically();
    m_scrollView->moveRelative(isVertical ? glm::vec2(0, cellHeight * lines)
                                          : glm::vec2(-cellWidth * lines, 0));
    // Must precede the restriction, which would otherwise measure cells that are still small.
    FinishPopping();
    if (m_isAsyncLoadDone) m_scrollView->restrictWithinBounds();  // else its cells are not all there yet
    object()->setActive(false);
    object()->setActive(true);
}
