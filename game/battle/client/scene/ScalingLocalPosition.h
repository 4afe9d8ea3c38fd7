#pragma once

#include "engine/scene/Object.h"

namespace RBattleSystem::Client {

// On a lane's anchor: shifts the lane so that its unit's way looks longer or shorter, as perspective would.
class ScalingLocalPosition : public engine::Component {
  public:
    glm::vec3 scaling{1};

    void SetTarget(engine::Object* newTarget) { target = newTarget; }

    void frame() override {
        if (target) object()->setLocalPosition(target->localPosition() * (scaling - 1.0f));
    }

  private:
    engine::Ref<engine::Object> target;

    FIELDS(ScalingLocalPosition, Component, target, scaling)
};

}  // namespace RBattleSystem::Client
