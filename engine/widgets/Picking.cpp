/*
 * Finds out what lies under a place of the screen. The place becomes a line of sight, which is cut
 * with the plane of each collider's object, and among the colliders hit the greatest Rank wins.
 * Ranks compare the panel's sorting layer, order and depth first and the place inside the panel
 * last. isCovered() goes through the cameras from the front and compares the winner of each with
 * the object in question.
 */
#include "engine/widgets/Picking.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <tuple>

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

// Where something is drawn: greater is in front.
using Rank = std::tuple<int, int, int, int, int>;

// A collider without a widget of its own stands where the topmost widget below it does. That of the
// panel itself lies behind them all: it is the room between the rows of a list.
int placeInPanel(Object& object, Panel& panel) {
    const std::vector<Widget*>& widgets = panel.widgets();
    const auto* own = object.get<Widget>();
    if (!own && &object == panel.object()) return -1;
    // From the topmost widget down, so the first match is the right one: with widgets 4 and 7
    // below the object the answer is 7.
    for (size_t i = widgets.size(); i-- > 0;)
        if (own ? widgets[i] == own : widgets[i]->object()->isBelow(&object)) return static_cast<int>(i);
    return -1;
}

Rank rankOf(Object& object) {
    Panel* panel = Panel::above(&object);
    // Without a panel it stands behind everything that has one.
    if (!panel) return {std::numeric_limits<int>::min(), 0, 0, 0, 0};
    const DrawOrder order = panel->drawOrder();
    // The id parts panels of equal order, so that the widgets of one do not mix with those of the
    // other.
    return {order.sortingLayer, order.sortingOrder, order.depth, panel->object()->id,
            placeInPanel(object, *panel)};
}

bool isHit(const BoxCollider& collider, const Camera& camera, glm::vec2 position) {
    const Object& object = *collider.object();
    const std::optional<glm::vec3> point = pointOn(object, camera, position);
    if (!point || !collider.area().contains(object.toLocal(*point))) return false;
    const Panel* panel = Panel::above(&object);
    // What a panel cuts off cannot be touched either.
    return !panel || panel->isVisible(*point);
}

}  // namespace

std::vector<Camera*> widgetCameras() {
    std::vector<Camera*> bases = Camera::active();
    // Overlays come in through their base below, and a camera with a target does not draw to the
    // screen.
    std::erase_if(bases,
                  [](const Camera* camera) { return camera->kind != CameraKind::Base || camera->target; });
    std::ranges::stable_sort(bases, {}, &Camera::depth);

    std::vector<Camera*> drawn;
    for (Camera* base : bases) {
        drawn.push_back(base);
        for (const Ref<Camera>& overlay : base->overlays)
            if (overlay && overlay->isActive()) drawn.push_back(overlay);
    }
    std::erase_if(drawn, [](const Camera* camera) { return !camera->showsWidgets; });
    // Base A with overlay O, then base B, are drawn as A, O, B and returned as B, O, A.
    std::ranges::reverse(drawn);
    return drawn;
}

std::optional<glm::vec3> pointOn(const Object& object, const Camera& camera, glm::vec2 position) {
    const glm::vec3 nearEnd = camera.screenToWorld({position, 0.5f}),
                    farEnd = camera.screenToWorld({position, 1.5f});
    const glm::vec3 from = object.toLocal(nearEnd), to = object.toLocal(farEnd);
    // The line runs along the plane, or the object's space yields no usable numbers.
    if (from.z == to.z || !std::isfinite(from.z) || !std::isfinite(to.z)) return {};
    // z falls evenly along the line, so this is where it reaches 0. From 10 to 9 the factor is 10:
    // the point may lie far beyond `farEnd`.
    return glm::mix(nearEnd, farEnd, from.z / (from.z - to.z));
}

BoxCollider* colliderAt(const Camera& camera, glm::vec2 position) {
    BoxCollider* topmost = nullptr;
    Rank highest;
    for (BoxCollider* collider : BoxCollider::active()) {
        if (!camera.sees(collider->object()->layer) || !isHit(*collider, camera, position)) continue;
        const Rank rank = rankOf(*collider->object());
        // Of equal ranks the first one found stays.
        if (topmost && rank <= highest) continue;
        topmost = collider;
        highest = rank;
    }
    return topmost;
}

bool isCovered(Object& object, glm::vec2 position) {
    for (const Camera* camera : widgetCameras()) {
        const BoxCollider* topmost = colliderAt(*camera, position);
        const bool showsObject = camera->sees(object.layer);
        // A camera in front that does not show the object covers it with whatever it hits. In the
        // object's own camera the rank must be greater, so its own collider does not count.
        if (topmost && (!showsObject || rankOf(*topmost->object()) > rankOf(object))) return true;
        // Cameras further back cannot cover it any more.
        if (showsObject) return false;
    }
    return false;
}

}  // namespace engine
