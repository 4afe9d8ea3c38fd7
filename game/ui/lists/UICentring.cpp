/*
 * Picks a row when a drag ends and springs it to the resting point. Recenter finds the active row
 * nearest to where the view would come to rest, TurnPage may pass on to its neighbour, and
 * MoveOnto remembers the row, starts the spring and reports it. CenterOn skips the choice and goes
 * straight to MoveOnto. The remembered row is what the next swipe is compared with.
 */
#include "game/ui/lists/UICentring.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CentreOnChild.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/TouchState.h"
#include "engine/widgets/WrapContent.h"

bool UICentring::FindScrollView() {
    if (!mScrollView) mScrollView = object()->getAbove<engine::ScrollView>(true);
    return mScrollView != nullptr;
}

void UICentring::Recenter() {
    if (!FindScrollView()) {
        engine::logWarning(className() + " requires ScrollView on a parent object in order to work");
        return setEnabled(false);
    }
    if (object()->childList().empty()) return;
    // The order matters to TurnPage, where the neighbour is the next in this list; a grid's own
    // order therefore takes precedence.
    const auto* grid = object()->get<engine::Grid>();
    std::vector<engine::Object*> pages = grid ? grid->childList() : object()->children();
    std::erase_if(pages, [](const engine::Object* page) { return !page->isActive(); });

    // Looks back along the travel still to come: if the content has 300 left to move to the left,
    // the row now 300 right of the resting point is picked.
    const glm::vec3 picking = RestingPoint() - glm::vec3(mScrollView->remainingTravel(), 0);
    MoveOnto(TurnPage(pages, engine::nearestActive(pages, picking)), RestingPoint());
}

// A decisive swipe that would end on the page where it began goes on to the neighbour.
engine::Object* UICentring::TurnPage(const std::vector<engine::Object*>& pages,
                                     engine::Object* closest) const {
    const float threshold = std::abs(nextPageThreshold);
    if (threshold == 0 || !closest || mCenteredObject != closest || std::abs(Swipe()) <= threshold)
        return closest;
    const auto count = std::ssize(pages);
    // A positive swipe leads to the earlier page: at a threshold of 40, a drag of 60 on page 2
    // gives page 1, and one of -60 gives page 3.
    const auto next = std::ranges::find(pages, closest) - pages.begin() + (Swipe() > 0 ? -1 : 1);
    // Wraps at both ends: of 5 pages, -1 becomes 4 and 5 becomes 0.
    if (object()->get<engine::WrapContent>()) return pages[(next + count) % count];
    return next >= 0 && next < count ? pages[next] : closest;
}

float UICentring::Swipe() const {
    const engine::WidgetTouch* touch = engine::touches().current();
    if (!touch) return 0;
    const glm::vec3 drag = object()->rotation() * glm::vec3(touch->totalDrag, 0);
    if (mScrollView->movement == engine::Movement::Horizontal) return drag.x;
    // With free movement this is a length and never negative, so TurnPage then goes forward.
    return mScrollView->movement == engine::Movement::Vertical ? drag.y : glm::length(drag);
}

void UICentring::CenterOn(engine::Object* target) {
    if (FindScrollView()) MoveOnto(target, engine::middleOf(*mScrollView));
}

void UICentring::MoveOnto(engine::Object* target, const glm::vec3& point) {
    mCenteredObject = target;
    if (target) {
        const engine::Object* panel = mScrollView->object();
        engine::springOnto(*mScrollView, Limited(panel->toLocal(target->position())), panel->toLocal(point),
                           springStrength, onFinished);
    }
    // Told even when there is no target, with null; centeredObject() already gives the new value.
    onCenter(target);
}
