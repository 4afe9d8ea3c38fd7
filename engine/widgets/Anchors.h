#pragma once

#include "engine/base/EnumNames.h"
#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/widgets/Rect.h"

namespace engine {

class Object;
class Widget;

enum class AnchorUpdate { Once, OnEnable, EveryFrame };
ENUM_NAMES(AnchorUpdate, Once, OnEnable, EveryFrame)

// Ties one edge of a widget to another object: `part` of the way across its rectangle (0 left or bottom, 1
// right or top), and then some units further.
struct AnchorEdge {
    Ref<Object> target;
    float part = 0;
    float offset = 0;

    FIELDS(AnchorEdge, void, target, part, offset)
};

// Edges without a target follow the widget's own size.
struct Anchors {
    AnchorEdge left, right, bottom, top;
    AnchorUpdate update = AnchorUpdate::OnEnable;

    bool areUsed() const;
    void apply(Widget& widget) const;

    FIELDS(Anchors, void, left, right, bottom, top, update)
};

// From now on updates the widget's anchors once a frame, as long as it is visible and they ask for it.
void keepAnchored(Widget& widget);

// The rectangle that an object offers to anchors, in its own space: its widget, its panel's view, the screen
// for the root, or else just its position.
Rect anchorRect(Object& target);

}  // namespace engine
