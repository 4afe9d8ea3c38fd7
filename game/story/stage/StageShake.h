#pragma once

#include <glm/vec3.hpp>
#include <span>

#include "engine/scene/Object.h"

// The shake of a story's stage: what is near moves most, and all comes to rest with the time that is left.
class StageShake {
  public:
    // The layers rest where they stand now; any may be missing.
    void Begin(engine::Object* backgroundLayer, engine::Object* pictureLayer, engine::Object* sceneLayer);

    void Start(float seconds) { ShakeTime = seconds; }
    bool IsOn() const { return ShakeTime > 0; }
    // Once a frame. The speakers rest at their roots.
    void Advance(float seconds, std::span<engine::Object* const> speakers);

  private:
    engine::Ref<engine::Object> background, picture, scene;
    glm::vec3 BGPos{0}, CGPos{0}, SpinePos{0};
    float ShakeTime = 0;
};
