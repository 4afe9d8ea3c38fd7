/*
 * Sizes and moves a bar by line counts that its caller passes in. Setup comes first, as it fixes
 * the track that Refresh measures against. After that Refresh sets length and place whenever it is
 * called, while lateFrame changes only the alpha, and only for bars shown when dragging.
 */
#include "game/ui/lists/UIRecycleScrollBar.h"

#include <glm/geometric.hpp>

#include "engine/motion/TweenPosition.h"
#include "engine/scene/Clock.h"
#include "game/ui/lists/BarGeometry.h"

namespace {

// Alpha a second.
constexpr float FADE_IN = 6;
constexpr float FADE_OUT = -3;
constexpr float RESTING_MOMENTUM = 0.01f;
constexpr float TRACK_INSET = 6;  // from each end of the list's view

}  // namespace

void UIRecycleScrollBar::Setup(engine::ScrollView* scrollView) {
    this->scrollView = scrollView;
    // A size that was set by hand, or laid out by an earlier call, is kept.
    if (scrollView && defaultSize == glm::vec2(0)) LayTrackAlongView();
    SetScrollBarStatus(false);
}

void UIRecycleScrollBar::LayTrackAlongView() {
    // The inset comes off both ends: a view 400 high gives a track of 388. The start is then half
    // of that from the centre, at y = 194, or at the left end of a horizontal one.
    defaultSize = scrollView->panel()->view().size() - 2 * TRACK_INSET;
    const bool isVertical = movement == Movement::Vertical;
    defaultPos = isVertical ? glm::vec3(0, defaultSize.y / 2, 0) : glm::vec3(-defaultSize.x / 2, 0, 0);
    if (bar) bar->object()->setLocalPosition(defaultPos);
}

void UIRecycleScrollBar::SetScrollBarStatus(bool isNeeded) {
    // These bars appear and vanish by alpha in lateFrame, not by being switched on and off.
    if (showScrollBars == ShowCondition::WhenDragging) return;
    for (engine::Sprite* part : {barBG.get(), bar.get()})
        if (part) part->object()->setActive(isNeeded || showScrollBars == ShowCondition::Always);
}

void UIRecycleScrollBar::Refresh(int dataArrangeNum, int fillCount, int dataIndex, int floorFillCount) {
    if (!bar) return;
    SetScrollBarStatus(floorFillCount < dataArrangeNum);
    const bool isVertical = movement == Movement::Vertical;
    const auto [length, offset] = ScrollBarGeometry::For(isVertical ? defaultSize.y : defaultSize.x,
                                                         dataArrangeNum, fillCount, dataIndex);
    if (isVertical)
        bar->setHeight(length);
    else
        bar->setWidth(length);
    // The offset runs from the start of the list, which is downwards for a vertical bar, hence the
    // minus.
    const glm::vec3 way = isVertical ? glm::vec3(0, -offset, 0) : glm::vec3(offset, 0, 0);
    engine::TweenPosition::begin(bar->object(), engine::time().frameTime, defaultPos + way);
}

void UIRecycleScrollBar::lateFrame() {
    if (showScrollBars != ShowCondition::WhenDragging || !bar || !scrollView) return;
    const bool isMoving = glm::length(scrollView->momentum()) > RESTING_MOMENTUM &&
                          (movement == Movement::Vertical ? scrollView->shouldMoveVertically()
                                                          : scrollView->shouldMoveHorizontally());
    // From nothing to full takes a sixth of a second, and back a third. Unscaled time keeps the
    // fade going when game time is slowed or paused.
    const float step = engine::time().unscaledFrameTime * (isMoving ? FADE_IN : FADE_OUT);
    bar->setAlpha(std::clamp(bar->alpha() + step, 0.0f, 1.0f));
    if (barBG) barBG->setAlpha(bar->alpha());
}
