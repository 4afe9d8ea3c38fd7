/*
 * Gives the touch area of an object and keeps a list of the enabled colliders. Each collider knows
 * its index there, so it can leave without a search, though the order of the list changes.
 */
#include "engine/widgets/BoxCollider.h"

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "engine/widgets/Anchors.h"

namespace engine {

namespace {

struct ActiveColliders {
    std::vector<BoxCollider*> all;
};

std::vector<BoxCollider*>& colliders() {
    return Runtime::current().part<ActiveColliders>().all;
}

}  // namespace

const std::vector<BoxCollider*>& BoxCollider::active() {
    return colliders();
}

Rect BoxCollider::area() const {
    if (size.x == 0 && size.y == 0) return anchorRect(*object());
    return Rect::of(centre, size);
}

void BoxCollider::enabled() {
    place = colliders().size();
    colliders().push_back(this);
}

void BoxCollider::disabled() {
    // The last one takes the free place: without A, the list A B C becomes C B. If this is the
    // last one itself, it is just taken off.
    colliders()[place] = colliders().back();
    colliders()[place]->place = place;
    colliders().pop_back();
}

}  // namespace engine
