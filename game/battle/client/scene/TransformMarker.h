#pragma once

#include <glm/gtc/quaternion.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace RBattleSystem::Client {

// A point that can be hung on another object for a while.
class TransformMarker : public engine::Component {
  public:
    using List = std::vector<engine::Ref<TransformMarker>>;

    void AttachSelfToTarget(engine::Object* target, bool withOffset = false);
    void ResetParent() { AttachSelfToTarget(originalParent, true); }
    glm::vec3 GetWorldPosition() const;

    // Zero if none counts.
    static glm::vec3 CalculateGeometryCenter(const List& markers, bool includeInactive = false);

    void created() override;

  private:
    engine::Ref<engine::Object> originalParent;
    glm::vec3 offsetPosition{0};
    glm::quat offsetRotation{1, 0, 0, 0};

    FIELDS(TransformMarker, Component)
};

}  // namespace RBattleSystem::Client
