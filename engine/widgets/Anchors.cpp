/*
 * Moves and sizes widgets so that their edges follow points on other objects. Each point goes
 * through the world into the space of the widget's parent, where the new rectangle is put together
 * axis by axis. Widgets that ask for an update every frame register through keepAnchored and are
 * served in the layout stage until they no longer qualify.
 */
#include "engine/widgets/Anchors.h"

#include <algorithm>

#include "engine/base/Rounding.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/Widget.h"

namespace engine {

Rect anchorRect(Object& target) {
    if (auto* widget = target.get<Widget>()) return widget->localRect();
    if (auto* panel = target.get<Panel>()) return panel->view();
    if (auto* root = target.get<UIRoot>()) return Rect::of({0, 0}, root->visibleSize());
    return {};
}

namespace {

// Where the edge's line crosses the target, in the space of the widget's parent.
glm::vec2 pointOf(const AnchorEdge& edge, const Object* space) {
    const Rect rect = anchorRect(*edge.target);
    // The part is put on both axes, as the caller reads only the one it needs.
    const glm::vec3 world = edge.target->toWorld(glm::vec3(rect.at(glm::vec2(edge.part)), 0));
    return glm::vec2(space ? space->toLocal(world) : world) + edge.offset;
}

// Two edges give place and size, one only the place.
void applyAxis(const AnchorEdge& low, const AnchorEdge& high, const Object* space, int axis, float& min,
               float& max) {
    // The size is taken before either edge moves. For 0 to 100, a high edge tied to 300 alone
    // gives 200 to 300; with the low one tied to 50 it gives 50 to 300.
    const float size = max - min;
    if (low.target) min = pointOf(low, space)[axis];
    if (high.target) max = pointOf(high, space)[axis];
    if (!low.target && high.target) min = max - size;
    if (low.target && !high.target) max = min + size;
}

struct AnchoredWidgets {
    std::vector<Ref<Widget>> all;  // parents first, as they appear
};

const StageWork anchoring(Stage::Layout, [] {
    auto& widgets = Runtime::current().part<AnchoredWidgets>().all;
    // A widget that is dropped here, even if only hidden for a while, comes back only through
    // another keepAnchored.
    std::erase_if(widgets, [](const Ref<Widget>& widget) {
        return !widget || !widget->isActive() || widget->anchors().update != AnchorUpdate::EveryFrame;
    });
    // Going by index stays valid if the list grows during an update.
    for (size_t i = 0; i < widgets.size(); ++i) widgets[i]->updateAnchors();
});

}  // namespace

void keepAnchored(Widget& widget) {
    if (widget.anchors().update != AnchorUpdate::EveryFrame) return;
    auto& widgets = Runtime::current().part<AnchoredWidgets>().all;
    if (std::ranges::find(widgets, &widget, &Ref<Widget>::get) == widgets.end()) widgets.push_back(&widget);
}

bool Anchors::areUsed() const {
    return left.target || right.target || bottom.target || top.target;
}

void Anchors::apply(Widget& widget) const {
    if (!areUsed()) return;
    Object& object = *widget.object();
    glm::vec3 position = object.localPosition();
    Rect rect = widget.localRect();
    const glm::vec2 pivot = partOf(widget.pivot());
    rect = {rect.min + glm::vec2(position), rect.max + glm::vec2(position)};

    applyAxis(left, right, object.parent(), 0, rect.min.x, rect.max.x);
    applyAxis(bottom, top, object.parent(), 1, rect.min.y, rect.max.y);

    const glm::ivec2 size(toInt(rect.width()), toInt(rect.height()));
    if (size != widget.size()) widget.setSize(size);
    // The object stands at its widget's pivot. With a pivot in the middle and edges at 0 and 300
    // it moves to 150.
    const glm::vec2 place = rect.at(pivot);
    if (place != glm::vec2(position)) object.setLocalPosition({place.x, place.y, position.z});
}

}  // namespace engine
