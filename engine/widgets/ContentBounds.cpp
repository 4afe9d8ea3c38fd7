/*
 * Measures what an object and its active descendants cover, by two functions that call each other
 * down the tree. Each level joins the bounds of its children with its own widget and carries the
 * result into its parent's space. No bounds means that there is nothing to measure, which differs
 * from an empty rectangle at the origin.
 */
#include "engine/widgets/ContentBounds.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

void join(std::optional<Rect>& bounds, const std::optional<Rect>& more) {
    if (more) bounds = bounds ? bounds->joined(*more) : *more;
}

// Goes by the local placement alone: the world's matrices are of no use while a screen is scaled to nothing.
Rect toParent(const Rect& rect, const Object& object) {
    const auto moved = [&](glm::vec2 point) {
        return glm::vec2(object.localPosition() +
                         object.localRotation() * (glm::vec3(point, 0) * object.localScale()));
    };
    const glm::vec2 first = moved(rect.min);
    const Rect bounds = Rect{first, first}.joined(moved(rect.max));
    // Without rotation two opposite corners are enough. A square from -1 to 1 turned by 45 degrees
    // needs all four: two of them alone would give a line without width.
    if (object.localRotation().w == 1) return bounds;
    return bounds.joined(moved({rect.min.x, rect.max.y})).joined(moved({rect.max.x, rect.min.y}));
}

}  // namespace

std::optional<Rect> boundsBelow(const Object& object) {
    std::optional<Rect> bounds;
    for (const Object* child : object.childList())
        if (child->isActive()) join(bounds, boundsInParent(*child));
    return bounds;
}

std::optional<Rect> boundsInParent(const Object& object) {
    const Panel* panel = object.childList().empty() ? nullptr : object.get<Panel>();
    // What a clipping panel cuts off doesn't count, so its view stands for everything below it.
    if (panel && panel->clips) return toParent(panel->view(), object);

    std::optional<Rect> bounds = boundsBelow(object);
    const Widget* widget = object.get<Widget>();
    if (widget && widget->isEnabled() && widget->size() != glm::ivec2(Widget::SMALLEST))
        join(bounds, widget->localRect());
    if (!bounds) return std::nullopt;
    return toParent(*bounds, object);
}

}  // namespace engine
