// After its rows have changed a plain list lays them out, scrolls and fades in.
#include "game/ui/lists/BaseScrollView.h"

#include "engine/motion/TweenAlpha.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "game/ui/lists/ListFrame.h"

namespace {

constexpr float FADE_SECONDS = 0.3f;

}  // namespace

void BaseScrollView::Refresh(ScrollTarget toTop, float toValue) {
    // A list hidden in the scene starts nothing; its next refresh or fill lays the rows out.
    if (object()->isActiveInScene()) start(_refresh(toTop, toValue));
}

// Works in two steps with a frame between them: the rows are first hidden or marked for layout,
// then laid out, scrolled and faded in. A recycled list leaves at once.
engine::Routine<> BaseScrollView::_refresh(ScrollTarget toTop, float toValue) {
    refreshing = !IsRecycleObjectPool;
    if (!refreshing) co_return;
    const glm::vec2 dragAmount = DragAmountFor(toValue);  // before the bars notice the new rows
    if (Fades())
        HidePanel();
    else if (Grid)
        Grid->layOutLater();  // new rows are never drawn on a heap

    co_await engine::nextFrame();
    // Comes before the scrolling, which needs the rows in their new places.
    if (Grid) Grid->layOut();
    if (ScrollView) ScrollTo(toTop, dragAmount);
    if (Fades()) FadeIn();
    ListFrame::RefitAround(*object());
    refreshing = false;
}

// Hiding may have ended a refresh between its two steps.
void BaseScrollView::disabled() {
    // The panel still has the alpha 0 of HidePanel(), and the fade that would raise it was not
    // reached.
    if (std::exchange(refreshing, false) && Fades() && refreshAlpha >= 0)
        ScrollView->panel()->setAlpha(refreshAlpha);
}

glm::vec2 BaseScrollView::DragAmountFor(float fraction) const {
    if (!ScrollView) return {0, 0};
    const auto along = [&](const engine::ScrollBar* bar, float start) {
        // Without a bar, or with a centred pivot, the pivot's own place is used and `fraction` is
        // ignored.
        if (!bar || start == 0.5f) return start;
        const float way = fraction >= 0 && fraction <= 1 ? fraction : bar->value();
        return start == 1 ? 1 - way : way;
    };
    const glm::vec2 start = engine::partOf(ScrollView->contentPivot);
    // The vertical axis is turned round once more. With fraction 0.25, start.x 0 gives 0.25 and 1
    // gives 0.75, while start.y 1 gives 0.25 and 0 gives 0.75.
    return {along(ScrollView->horizontalBar, start.x), 1 - along(ScrollView->verticalBar, start.y)};
}

void BaseScrollView::ScrollTo(ScrollTarget toTop, glm::vec2 dragAmount) {
    if (toTop == ScrollTarget::Start) ScrollView->resetPosition();
    if (toTop == ScrollTarget::Fraction) ScrollView->setDragAmount(dragAmount);
    // Moves the vertical place to the end and keeps the horizontal one.
    if (toTop == ScrollTarget::End && ScrollView->verticalBar)
        ScrollView->setProgress({ScrollView->progress().x, 1});
}

void BaseScrollView::HidePanel() {
    engine::Panel* panel = ScrollView->panel();
    // Recorded once: a refresh during a fade would otherwise take a half-faded alpha as the goal
    // of the next one.
    if (refreshAlpha < 0) refreshAlpha = panel->alpha();
    // A fade still running would overwrite the 0 set below.
    if (auto* lastFade = ScrollView->object()->get<engine::TweenAlpha>()) lastFade->setEnabled(false);
    panel->setAlpha(0);
}

void BaseScrollView::FadeIn() {
    engine::TweenAlpha::begin(ScrollView->object(), FADE_SECONDS, refreshAlpha);
}
