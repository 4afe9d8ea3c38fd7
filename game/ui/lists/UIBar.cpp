/*
 * Couples a draggable bar with a scrolling list, in both directions. Setup records where the list
 * and the bar start, and later moves are measured from there. Each frame the bar is placed by the
 * list's scroll distance; a drag turns the finger's place into a distance and moves the list
 * through ScrollTo.
 */
#include "game/ui/lists/UIBar.h"

#include <algorithm>

#include "engine/widgets/BoxCollider.h"
#include "engine/widgets/EventListener.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchState.h"
#include "game/ui/lists/BarGeometry.h"
#include "game/ui/lists/BaseScrollView.h"

void UIBar::Setup(engine::ScrollView* scrollView) {
    const auto* list = scrollView ? scrollView->object()->get<BaseScrollView>() : nullptr;
    if (!list) return;
    ScrollView = scrollView;
    grid = list->RecycleGrid;
    ScrollView->setMomentum({0, 0});
    topScrollViewPanelClipOffset = GetLastPosition();
    topScrollViewObjectPosition = ScrollView->object()->localPosition()[ListAxis()];
    Pressed = false;

    const RecycleSlots& slots = grid->slots();
    // Read before SetBarLength changes it, so that ResetBar can restore it.
    OriginBarSize = bar->getOrAdd<engine::Widget>()->size()[BarAxis()];
    const auto [length, reach] =
        DragBarGeometry::For(OriginBarSize, barSize, slots.m_dataArrangeNum,
                             BarAxis() == 0 ? slots.m_floorFillCount : slots.m_fillCount);
    SetBarLength(length);
    // A vertical bar runs from +reach down to -reach, a horizontal one from -reach to +reach. At a
    // scale of 0.5, a reach of 100 becomes 50.
    top = bar->localScale()[BarAxis()] * (movement == Movement::Horizontal ? -reach : reach);
    bottom = -top;
    PlaceBar(top);

    bar->getOrAdd<engine::BoxCollider>();
    engine::EventListener& listener = engine::EventListener::of(bar);
    // Removing the handler first keeps it from being registered twice when Setup runs again.
    listener.press -= {this, &UIBar::OnPressed};
    listener.press += {this, &UIBar::OnPressed};
    listener.drag -= {this, &UIBar::OnDrag};
    listener.drag += {this, &UIBar::OnDrag};
}

void UIBar::ResetBar() {
    if (!ScrollView) return;
    SetBarLength(OriginBarSize);
    PlaceBar(top);
    ScrollTo(0);
}

void UIBar::SetBarLength(int length) {
    auto* sprite = bar->get<engine::Widget>();
    glm::ivec2 size = sprite->size();
    size[BarAxis()] = length;
    sprite->setSize(size);
}

void UIBar::PlaceBar(float coordinate) {
    glm::vec3 position = bar->localPosition();
    if (std::exchange(position[BarAxis()], coordinate) != coordinate) bar->setLocalPosition(position);
}

// Held within the list's present length. The panel tells the grid of the move.
void UIBar::ScrollTo(float distance) {
    const float way = std::clamp(distance, 0.0f, grid->scrollLength()) * Forward();
    glm::vec3 position = ScrollView->object()->localPosition();
    glm::vec2 clip = ScrollView->panel()->clipOffset();
    // The object and the clip offset move by the same amount in opposite directions, so the
    // content scrolls while the view stays in place.
    position[ListAxis()] = topScrollViewObjectPosition - way;
    clip[ListAxis()] = topScrollViewPanelClipOffset + way;
    ScrollView->object()->setLocalPosition(position);
    ScrollView->panel()->setClipOffset(clip);
}

void UIBar::frame() {
    if (!ScrollView || !grid) return;
    const float distance = DistanceAt(GetLastPosition()), length = grid->scrollLength();
    // While the bar is held, a list that is beyond either end is brought back.
    if (Pressed && (distance < 0 || distance > length)) ScrollTo(distance);
    // At distance 50 of 200 the bar stands a quarter of the way from top to bottom. A length of 0
    // keeps it at the top and avoids the division.
    PlaceBar(length > 0 ? glm::mix(top, bottom, std::clamp(distance / length, 0.0f, 1.0f)) : top);
}

void UIBar::OnPressed(engine::Object*, bool isPressed) {
    Pressed = isPressed;
    // Otherwise the list's own motion would go on under the finger.
    if (isPressed && ScrollView) ScrollView->stopMoving();
}

void UIBar::OnDrag(engine::Object*, glm::vec2) {
    // Equal ends leave the bar no way to go, and the division below would be by zero.
    if (!ScrollView || top == bottom) return;
    // Taken in the space of the bar's parent, as `top` and `bottom` are. With ends at 100 and
    // -100, a finger at 50 gives (50 - 100) / -200 = 0.25.
    const float finger = bar->parent()->toLocal(engine::touches().lastWorldPosition)[BarAxis()];
    const float part = std::clamp((finger - top) / (bottom - top), 0.0f, 1.0f);
    PlaceBar(glm::mix(top, bottom, part));
    ScrollTo(part * grid->scrollLength());
}

float UIBar::GetLastPosition() const {
    return ScrollView ? ScrollView->panel()->clipOffset()[ListAxis()] : -1;
}

// Takes a clip offset, such as GetLastPosition returns, and not a scroll distance.
void UIBar::GoPosition(float LP) {
    if (ScrollView) ScrollTo(DistanceAt(LP));
}
