#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}
namespace RBattleSystem::Client {
class BattleSceneSystem;
}

// Keeps its object at the middle of the fight, and moves aside and back as far as it must to show everybody
// whole. The camera hangs below it, since a shake puts the camera's own object back to where the first one
// found it.
class AutoCamera : public engine::Component {
  public:
    void created() override;
    void lateFrame() override;

  private:
    struct View {
        float x, size;  // its middle, and half its height
    };
    View ViewOfAll() const;

    engine::Ref<RBattleSystem::Client::BattleSceneSystem> battleSceneSystem;
    engine::Ref<engine::Camera> camera;
    std::vector<engine::Ref<engine::Object>> sceneries;  // grow with what the camera sees
    float farthest = 1.8f;                               // how many times as much it may see as at first

    float closestSize = 0;
    bool hasBegun = false;

    FIELDS(AutoCamera, engine::Component, battleSceneSystem, camera, sceneries, farthest)
};
