#pragma once

#include <optional>

#include "engine/widgets/Rect.h"

namespace engine {

class Object;

// What the widgets of a tree cover, measured now. Only the objects' own active flags count, so a hidden
// screen can be measured too. A clipping panel counts as its view; a widget of the smallest size is a mere
// marker and takes no room. Nothing if there is no widget.
std::optional<Rect> boundsBelow(const Object& object);     // of all below it, in its own space
std::optional<Rect> boundsInParent(const Object& object);  // of itself and all below, in its parent's space

}  // namespace engine
