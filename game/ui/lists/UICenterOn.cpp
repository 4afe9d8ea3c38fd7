/*
 * Steps through pages by button or by swipe and shows the two buttons to match. A button goes
 * through AutoMove and AnimateIt, which tween the view's scroll bar or, where there is none, the
 * panel itself. A swipe is carried out by centerController, which reports the chosen page to
 * OnCenter. Both ways end in activeIndex, from which UpdateLastNextBtn decides what can be
 * pressed, so totalSize has to be set before paging.
 */
#include "game/ui/lists/UICenterOn.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "engine/widgets/ScrollView.h"

namespace {

// Null, for want of a view, of a bar or of a single direction, makes AnimateIt move the panel
// instead.
engine::ScrollBar* BarOf(const engine::ScrollView* view) {
    if (!view) return nullptr;
    if (view->movement == engine::Movement::Horizontal) return view->horizontalBar;
    return view->movement == engine::Movement::Vertical ? view->verticalBar.get() : nullptr;
}

}  // namespace

// Takes the controller's handlers just where they are free. One that is already set stays, and its
// event then does not reach this component.
void UICenterOn::enabled() {
    if (centerController && !centerController->centred)
        centerController->centred = {this, &UICenterOn::OnCenter};
    if (centerController && !centerController->finished)
        centerController->finished = {this, &UICenterOn::OnFinished};
    ShowButtons(true, true);
}

void UICenterOn::SetMoveCallback(engine::Handler<int> center, engine::Handler<> finished) {
    if (!centerController) return;
    this->center = std::move(center);
    this->finished = std::move(finished);
}

// A step past either end does nothing: with 5 pages, +1 from page 4 gives 5 and is dropped. From
// -1, a step forward leads to page 0.
void UICenterOn::AutoMove(int direction) {
    const int target = activeIndex + direction;
    if (target >= 0 && target < totalSize) AnimateIt(direction, activeIndex);
}

// activeIndex changes before the motion starts, so a second press during the tween counts on from
// the new page, and the new tween sets out from wherever the old one stopped.
void UICenterOn::AnimateIt(int direction, int origIdx) {
    tweenSequence.stop();
    activeIndex += direction;
    UpdateLastNextBtn();

    auto* view = panel->object()->get<engine::ScrollView>();
    if (view) view->stopMoving();
    engine::ScrollBar* bar = BarOf(view);
    if (!bar) {
        tweenSequence = MovePanel(grid->cellWidth * static_cast<float>(origIdx + direction));
    } else if (totalSize >= 2) {
        // The bar runs from 0 to 1 over the gaps between pages: page 2 of 5 is 2 / 4 = 0.5. A
        // single page has no gap and would divide by zero.
        const float value = static_cast<float>(activeIndex) / static_cast<float>(totalSize - 1);
        tweenSequence = engine::tweenValue(bar, bar->value(), value, movingSpeed,
                                           [bar](float now) { bar->setValue(now); }, {.easing = movingEase});
    }
}

// Position and clip offset run in opposite directions by the same amount, so the window stays put
// while the content passes under it. For page 3 at a cell width of 200, x goes to -600 and the
// offset to 600.
engine::TweenHandle UICenterOn::MovePanel(float distance) {
    engine::Panel* moved = panel;
    const glm::vec3 position = moved->object()->localPosition();
    const glm::vec2 offset = moved->clipOffset();
    const auto show = [=](double part) {
        moved->object()->setLocalPosition(
            engine::between(position, glm::vec3(-distance, position.y, 0), part));
        moved->setClipOffset(engine::between(offset, glm::vec2(distance, offset.y), part));
    };
    return engine::startTween(moved, movingSpeed, show, {.easing = movingEase});
}

void UICenterOn::OnCenter(engine::Object* page) {
    tweenSequence.stop();  // the swipe has the last word
    // The page's place in the grid's list is its index. It is looked up by name, so names must
    // differ: of two equal ones the first is found. A page that is not in the grid gives -1, which
    // hides both buttons.
    const std::vector<engine::Object*> pages = grid->childList();
    const auto found = std::ranges::find(pages, page->name, &engine::Object::name);
    activeIndex = found == pages.end() ? -1 : static_cast<int>(found - pages.begin());
    // Runs before the buttons are updated, so a total set by the callback already counts for them.
    center(activeIndex);
    UpdateLastNextBtn();
}

void UICenterOn::UpdateLastNextBtn() {
    ShowButtons(activeIndex != 0 && activeIndex != -1, activeIndex != -1 && activeIndex + 1 != totalSize);
}

void UICenterOn::ShowButtons(bool last, bool next) {
    if (lastBtn) lastBtn->object()->setActive(last);
    if (nextBtn) nextBtn->object()->setActive(next);
}
