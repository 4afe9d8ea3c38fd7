/*
 * Lets a few items serve a long list by moving them around the middle of the scroll view.
 * started() gathers and places the children, wraps them once and then has wrap() called at each
 * move of the view. wrapAround() finds the visible stretch in this object's space, and wrapItem()
 * shifts each item by whole lengths of the list. Each new place is reported through announce(), so
 * that the item can be filled for its index.
 */
#include "engine/widgets/WrapContent.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Rounding.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TouchState.h"

namespace engine {

namespace {

bool isPressed(const Object* item) {
    const WidgetTouch* touch = touches().current();
    return touch && touch->pressed && touch->pressed->isBelow(item);
}

// The view's rectangle in the space of an object below it.
Rect viewFrom(const Object* object, const ScrollView& view) {
    Rect rect = view.panel()->view();
    if (object == view.object()) return rect;
    // Goes up to the view first and then undoes position and scale at each level on the way down;
    // rotation is not considered. An origin of 50 and a scale of 2 turn the range 0 to 200 into
    // -25 to 75.
    rect = viewFrom(object->parent(), view);
    const glm::vec2 origin = object->localPosition(), scale = object->localScale();
    return {(rect.min - origin) / scale, (rect.max - origin) / scale};
}

}  // namespace

ScrollView* WrapContent::scrollView() const {
    return object()->getAbove<ScrollView>(true);
}

bool WrapContent::isHorizontal() const {
    const ScrollView* view = scrollView();
    return view && view->movement == Movement::Horizontal;
}

int WrapContent::indexAt(float position) const {
    return toInt(position / static_cast<float>(std::max(itemSize, 1)));
}

void WrapContent::started() {
    gather();
    wrap();
    if (ScrollView* view = scrollView()) view->panel()->clipMoved = {this, &WrapContent::viewMoved};
    // Cleared only after the first wrap(), which uses it to announce items that did not move.
    isFirstTime = false;
}

void WrapContent::takeChildren() {
    items.clear();
    for (Object* child : object()->childList())
        if (!hideInactive || child->isActive()) items.emplace_back(child);
}

void WrapContent::gather() {
    takeChildren();
    // Vertical lists run downwards, so y is negated to put the highest first. Children at equal
    // positions keep their order in the tree.
    std::ranges::stable_sort(items, {}, [horizontal = isHorizontal()](const Ref<Object>& item) {
        return horizontal ? item->localPosition().x : -item->localPosition().y;
    });
    place();
}

void WrapContent::place() {
    const glm::vec3 step = isHorizontal() ? glm::vec3(itemSize, 0, 0) : glm::vec3(0, -itemSize, 0);
    for (int i = 0; i < std::ssize(items); ++i) {
        if (!items[i]) continue;
        items[i]->setLocalPosition(step * static_cast<float>(i));
        announce(items[i], i);
    }
}

void WrapContent::announce(Object* item, int place) {
    onInitializeItem(item, place, indexAt(item->localPosition()[isHorizontal() ? 0 : 1]));
}

void WrapContent::wrap() {
    wrapAround(static_cast<int>(items.size()));
}

void WrapContent::wrapAround(int lines) {
    ScrollView* view = scrollView();
    if (!view || lines < 1 || itemSize < 1) return;
    const int axis = isHorizontal() ? 0 : 1;
    const Rect shown = viewFrom(object(), *view);
    const float middle = shown.centre()[axis];
    // A scale of 0 on the way makes the division in viewFrom() infinite or NaN. With an infinite
    // middle the loop in wrapItem() might never end.
    if (!std::isfinite(middle)) return;
    // Half the view and one item more, so that items cut by the edge stay visible: a view of 400
    // with items of 100 gives 300.
    const float sight = shown.size()[axis] / 2 + static_cast<float>(itemSize);

    bool allInRange = true;
    for (int i = 0; i < std::ssize(items); ++i) {
        if (items[i]) allInRange &= wrapItem(i, middle, static_cast<float>(lines * itemSize));
        // A pressed item stays active even out of sight, because an inactive object gets no touch
        // events and would miss the rest of its drag and the release.
        if (cullContent && items[i] && !isPressed(items[i]))
            items[i]->setActive(std::abs(items[i]->localPosition()[axis] - middle) < sight);
    }
    // While all items can wrap, the view may scroll on freely. As soon as one has to stay beyond
    // an end of the index range, the view is held within its bounds.
    view->restrictWithinPanel = !allInRange;
    view->remeasure();
}

bool WrapContent::wrapItem(int place, float middle, float extent) {
    Object* item = items[place];
    const int axis = isHorizontal() ? 0 : 1;
    glm::vec3 position = item->localPosition();
    bool isInRange = true;
    // Five items of 100 give an extent of 500. With the middle at 0, an item at -300 is more than
    // 250 away and moves to 200, index 2. If the limits are -9 and 0, that index is not allowed:
    // the item stays at -300 and the result is false.
    while (isInRange && std::abs(position[axis] - middle) > extent / 2) {
        const float next = position[axis] + (position[axis] < middle ? extent : -extent);
        isInRange = minIndex == maxIndex || (indexAt(next) >= minIndex && indexAt(next) <= maxIndex);
        if (isInRange) position[axis] = next;
    }
    const bool hasMoved = position != item->localPosition();
    if (hasMoved) item->setLocalPosition(position);
    if (hasMoved || (isFirstTime && isInRange)) announce(item, place);
    return isInRange;
}

}  // namespace engine
