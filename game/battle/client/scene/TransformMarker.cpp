/*
 * Remembers where a marker sat when it was created, so that it can be hung on other objects and
 * later put back with ResetParent.
 */
#include "game/battle/client/scene/TransformMarker.h"

#include "engine/scene/Object.h"

namespace RBattleSystem::Client {

// Has to run before the first attachment, or ResetParent would have no parent and offset to return
// to.
void TransformMarker::created() {
    originalParent = object()->parent();
    offsetPosition = object()->localPosition();
    offsetRotation = object()->localRotation();
}

void TransformMarker::AttachSelfToTarget(engine::Object* target, bool withOffset) {
    // Position and rotation are set anew below, but the local scale is kept, so the marker takes
    // on its target's scale.
    object()->setParent(target, engine::Placement::KeepLocal);
    object()->setLocalPosition(withOffset ? offsetPosition : glm::vec3(0));
    object()->setLocalRotation(withOffset ? offsetRotation : glm::quat(1, 0, 0, 0));
}

glm::vec3 TransformMarker::GetWorldPosition() const {
    return object()->position();
}

glm::vec3 TransformMarker::CalculateGeometryCenter(const List& markers, bool includeInactive) {
    glm::vec3 sum{0};
    float count = 0;
    for (const TransformMarker* marker : markers) {
        if (!marker || (!includeInactive && !marker->isEnabled())) continue;
        sum += marker->GetWorldPosition();
        count++;
    }
    return count > 0 ? sum / count : sum;
}

}  // namespace RBattleSystem::Client
