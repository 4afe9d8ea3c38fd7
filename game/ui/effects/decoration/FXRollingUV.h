#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/scene/Component.h"

// Scrolls a texture of its object's renderer without end: clouds, water, light beams.
class FXRollingUV : public engine::Component {
  public:
    int materialIndex = 0;
    glm::vec2 uvAnimationRate{1, 0};       // in a second
    std::string textureName = "_MainTex";  // the only one that a material can shift
    glm::vec2 uvOffset{0, 0};
    bool OverwriteOrderLayer = false;  // holds the renderer at this sorting order
    int OrderLayer = 0;

    void lateFrame() override;

  private:
    FIELDS(FXRollingUV, Component, materialIndex, uvAnimationRate, textureName, uvOffset, OverwriteOrderLayer,
           OrderLayer)
};
