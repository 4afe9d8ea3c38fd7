// Where the view stands on its content, and the bars that show it. Dragging is in ScrollViewDrag.cpp.
#include "engine/widgets/ScrollView.h"

#include <utility>

#include "engine/scene/Object.h"
#include "engine/widgets/ContentBounds.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Spring.h"

namespace engine {

namespace {

constexpr float UNNOTICED = 0.01f;  // a length that is only an error of rounding

// A drag amount counts y from the top, a part of a rectangle from the bottom.
glm::vec2 flipped(glm::vec2 part) {
    return {part.x, 1 - part.y};
}

}  // namespace

void ScrollView::created() {
    object()->getOrAdd<Panel>()->clips = true;
}

void ScrollView::enabled() {
    Moving::enabled();
    listenToBars();
    // The bars are set at the next lateFrame().
    barsAreOld = true;
}

Panel* ScrollView::panel() const {
    return object()->getOrAdd<Panel>();
}

Rect ScrollView::contentBounds() const {
    if (const std::optional<Rect> bounds = boundsBelow(*object())) return *bounds;
    // Without content an empty rectangle stands in, at the pivot of the view as it is before any
    // scrolling, so an empty list still has a start to return to.
    const Rect unmoved = Rect::of(panel()->clipCentre, panel()->view().size());
    return Rect::of(unmoved.at(partOf(contentPivot)), {0, 0});
}

glm::vec2 ScrollView::axes() const {
    if (movement == Movement::Custom) return customMovement;
    // 1 for an axis that moves and 0 for one that does not: Vertical gives (0, 1).
    return {movement != Movement::Vertical, movement != Movement::Horizontal};
}

bool ScrollView::shouldMoveHorizontally() const {
    return contentBounds().width() > panel()->view().width() + UNNOTICED;
}

bool ScrollView::shouldMoveVertically() const {
    return contentBounds().height() > panel()->view().height() + UNNOTICED;
}

bool ScrollView::shouldMove() const {
    return !disableDragIfFits || (canMoveHorizontally() && shouldMoveHorizontally()) ||
           (canMoveVertically() && shouldMoveVertically());
}

// -- Moving --

void ScrollView::moveRelative(glm::vec2 way) {
    object()->setLocalPosition(object()->localPosition() + glm::vec3(way, 0));
    // The opposite step keeps the view in place while the content moves: 30 up for the object is
    // 30 down for the offset. Changing only one of them would shift the window itself.
    panel()->setClipOffset(panel()->clipOffset() - way);
}

void ScrollView::moveTo(glm::vec2 localPosition) {
    const glm::vec3 before = object()->localPosition();
    // The same pair of steps as in moveRelative(), for a given target; z stays.
    object()->setLocalPosition({localPosition, before.z});
    panel()->setClipOffset(panel()->clipOffset() + glm::vec2(before) - localPosition);
}

// Is its own inverse.
glm::vec2 ScrollView::dragAmountOf(glm::vec2 fromStart) const {
    // Mirrors each axis whose start is at the far end. With the pivot at the bottom, 0 from the
    // start is a drag amount of 1 in y; a centred pivot mirrors nothing.
    const glm::vec2 start = flipped(partOf(contentPivot));
    return {start.x == 1 ? 1 - fromStart.x : fromStart.x, start.y == 1 ? 1 - fromStart.y : fromStart.y};
}

glm::vec2 ScrollView::wayTo(glm::vec2 amount, const Rect& content) const {
    const Rect view = panel()->view();
    glm::vec2 way(0);
    for (int axis : {0, 1}) {
        if (axes()[axis] == 0) continue;
        // Content that fits has nothing to scroll and rests at its pivot, whatever the amount.
        const bool fits = content.size()[axis] <= view.size()[axis];
        const glm::vec2 part = fits ? partOf(contentPivot) : flipped(amount);
        // Brings the same part of both together. With a view from 0 to 100, content from -200 to
        // 100 and an amount of 0.5 in y, the middles are at 50 and -50, so the way is 100.
        way[axis] = view.at(part)[axis] - content.at(part)[axis];
    }
    return way;
}

glm::vec2 ScrollView::amountShown(const Rect& content) const {
    const Rect view = panel()->view();
    const glm::vec2 range = content.size() - view.size();
    // What has gone out of view on the left and at the top, as drag amounts count from there.
    const glm::vec2 passed(view.min.x - content.min.x, content.max.y - view.max.y);
    glm::vec2 amount = dragAmountOf({0, 0});
    // An axis that fits keeps the amount of its start, which also avoids a division by 0. Content
    // pulled beyond its end is clamped to that end; wayBack() relies on this.
    for (int axis : {0, 1})
        if (range[axis] > UNNOTICED) amount[axis] = glm::clamp(passed[axis] / range[axis], 0.0f, 1.0f);
    return amount;
}

void ScrollView::setDragAmount(glm::vec2 amount) {
    stopMoving();
    const Rect content = contentBounds();
    // The content is measured in the panel's own space, which moves along, so the same rectangle
    // still holds for the bars afterwards.
    moveRelative(wayTo(amount, content));
    showInBars(content);
}

void ScrollView::setProgress(glm::vec2 fromStart) {
    setDragAmount(dragAmountOf(fromStart));
}

glm::vec2 ScrollView::progress() const {
    return dragAmountOf(amountShown(contentBounds()));
}

glm::vec2 ScrollView::wayBack() const {
    const Rect content = contentBounds();
    // The way to the nearest permitted place. Inside the bounds it comes to about 0; with the view
    // 40 above the top of long content, the amount is clamped to 0 and the way is 40 up.
    glm::vec2 way = wayTo(amountShown(content), content);
    // Otherwise an error of rounding would set off a movement each time.
    for (int axis : {0, 1})
        if (std::abs(way[axis]) < UNNOTICED) way[axis] = 0;
    return way;
}

bool ScrollView::restrictWithinBounds(bool atOnce) {
    const glm::vec2 way = wayBack();
    if (way == glm::vec2(0)) return false;
    // Has to come before Spring::begin(), as it halts the object's spring.
    stopMoving();
    if (atOnce)
        moveRelative(way);
    else
        Spring::begin(object(), object()->localPosition() + glm::vec3(way, 0), SPRING_STRENGTH);
    return true;
}

void ScrollView::stopMoving() {
    speed = {0, 0};
    Spring::halt(object());
}

// -- Bars --

void ScrollView::listenToBars() {
    for (ScrollBar* bar : {horizontalBar.get(), verticalBar.get()}) {
        if (!bar) continue;
        // Taken off first, so that enabling the view again does not register it twice.
        bar->onChange -= {this, &ScrollView::barMoved};
        bar->onChange += {this, &ScrollView::barMoved};
    }
}

void ScrollView::barMoved(float) {
    // showInBars() sets the values itself, which calls this through onChange; the content must not
    // follow then.
    if (isSettingBars) return;
    const Rect content = contentBounds();
    // An axis without a bar keeps the place it has.
    glm::vec2 fromStart = dragAmountOf(amountShown(content));
    if (horizontalBar) fromStart.x = horizontalBar->value();
    if (verticalBar) fromStart.y = verticalBar->value();
    stopMoving();
    moveRelative(wayTo(dragAmountOf(fromStart), content));
    // Marks this move as already shown, so lateFrame() does not set the bars again while one of
    // them is being pulled.
    offsetOfBars = panel()->clipOffset();
}

void ScrollView::lateFrame() {
    if (!horizontalBar && !verticalBar) return;
    // Notices movement by the offset, whoever caused it. Content that changes while the offset
    // stays needs a call of updateBars().
    if (barsAreOld || offsetOfBars != panel()->clipOffset()) updateBars();
}

void ScrollView::updateBars() {
    if (horizontalBar || verticalBar) showInBars(contentBounds());
}

void ScrollView::showInBars(const Rect& content) {
    barsAreOld = false;
    offsetOfBars = panel()->clipOffset();
    const glm::vec2 view = panel()->view().size();
    const glm::vec2 fromStart = dragAmountOf(amountShown(content));
    isSettingBars = true;
    for (int axis : {0, 1}) {
        const Ref<ScrollBar> bar = axis == 0 ? horizontalBar : verticalBar;
        if (!bar) continue;
        const bool fits = content.size()[axis] <= view[axis] + UNNOTICED;
        // A view of 100 on content of 400 gives a bar of 0.25; content that fits fills the track.
        bar->setBarSize(fits ? 1 : view[axis] / content.size()[axis]);
        if (auto* track = bar->object()->get<Widget>(); track && hidesIdleBars) track->setAlpha(fits ? 0 : 1);
        guarded([this] { return description(); }, [&] { bar->setValue(fromStart[axis]); });
    }
    // Has to be reached in any case: while it is true, barMoved() ignores the player.
    isSettingBars = false;
}

}  // namespace engine
