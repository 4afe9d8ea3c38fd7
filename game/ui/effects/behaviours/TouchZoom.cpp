/*
 * Turns one finger's movement into a shift and the changing distance between two into a scale.
 * Both end in FixPos, which keeps the position within what the present scale allows. Setup has to
 * run before that, since it records the widget's size; enabling the component does so. Three or
 * more touches do nothing.
 */
#include "game/ui/effects/behaviours/TouchZoom.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/scene/Object.h"
#include "engine/widgets/Widget.h"

using namespace engine;

namespace {

constexpr float PIXELS_PER_SCALE = 500;

bool HasMoved(const Touch& touch) {
    // Compares squares, which saves a root: the limit stands for a length of 0.00001.
    return glm::dot(touch.moved, touch.moved) >= 1e-10f;
}

}  // namespace

void TouchZoom::Setup() {
    object()->setLocalPosition(glm::vec3(0));
    object()->setLocalScale(basicScale);
    if (const Widget* widget = object()->get<Widget>()) {
        baseW = widget->width();
        baseH = widget->height();
    }
}

void TouchZoom::frame() {
    const std::vector<Touch>& touches = input().touches;
    if (touches.size() == 2) ProcessZoom(touches[0], touches[1]);
    if (touches.size() == 1) ProcessMove(touches[0]);
}

void TouchZoom::ProcessMove(const Touch& touch) {
    // At the basic scale there is no room to move, so a drag is ignored.
    if (touch.phase == TouchPhase::Began || !HasMoved(touch) || object()->localScale() == basicScale) return;
    object()->setLocalPosition(object()->localPosition() + glm::vec3(touch.moved, 0));
    FixPos();
}

void TouchZoom::ProcessZoom(const Touch& touch1, const Touch& touch2) {
    const float spread =
        glm::distance(touch1.position, touch2.position) - glm::distance(lastTouch1, lastTouch2);
    // Stored before the return below, so that a new pinch is measured from where its fingers began
    // and not from where the last one ended.
    lastTouch1 = touch1.position;
    lastTouch2 = touch2.position;
    if (touch1.phase == TouchPhase::Began || touch2.phase == TouchPhase::Began || spread == 0) return;

    // Fingers that move apart by 100 add 100 / 500 = 0.2, so a scale of 1 becomes 1.2. The depth
    // stays as it is.
    glm::vec3 scale = object()->localScale() + glm::vec3(glm::vec2(spread / PIXELS_PER_SCALE), 0);
    if (scale.x < 1)
        scale.x = scale.y = 1;
    else if (scale.x > maxScale)
        scale.x = scale.y = maxScale;
    object()->setLocalScale(scale);
    // Zooming out shrinks the reach, so a position that was allowed may now lie outside it.
    FixPos();
}

void TouchZoom::FixPos() {
    // A widget 400 wide at scale 1.5 may go 400 * 0.5 = 200 to either side; at scale 1 the reach
    // is 0 and the object returns to the middle.
    const glm::vec2 reach = glm::vec2(baseW, baseH) * (glm::vec2(object()->localScale()) - 1.0f);
    object()->setLocalPosition({glm::clamp(glm::vec2(object()->localPosition()), -reach, reach), 0});
}
