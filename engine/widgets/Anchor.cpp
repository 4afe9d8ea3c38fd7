/*
 * Places its object by taking a point of the container's or screen's rectangle through the world
 * into the space of the object's parent, then adding the offset. It does so on enabling and,
 * unless it runs only once, in every late frame.
 */
#include "engine/widgets/Anchor.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/UIRoot.h"

namespace engine {

void Anchor::enabled() {
    if (!wasPlaced || !runsOnlyOnce) place();
}

void Anchor::lateFrame() {
    if (!runsOnlyOnce) place();
}

void Anchor::place() {
    const UIRoot* root = UIRoot::of(object());
    // wasPlaced stays false here, so an anchor that runs only once tries again at its next
    // enabling.
    if (!container && !root) return;
    wasPlaced = true;
    const Object& space = container ? *container : *root->object();
    const Rect rect = container ? anchorRect(*container) : Rect::of({0, 0}, root->visibleSize());
    const glm::vec3 world = space.toWorld(glm::vec3(rect.at(partOf(side)), 0));
    const glm::vec3 local = object()->parent() ? object()->parent()->toLocal(world) : world;
    const glm::vec3 wanted(glm::vec2(local) + offset, object()->localPosition().z);
    if (wanted != object()->localPosition()) object()->setLocalPosition(wanted);
}

}  // namespace engine
