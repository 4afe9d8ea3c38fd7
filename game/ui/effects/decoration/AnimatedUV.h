#pragma once

#include "engine/draw/Renderer.h"

// Plays the texture of a renderer as a sheet of cells: from left to right, the top row first.
class AnimatedUV : public engine::Component {
  public:
    engine::Ref<engine::Renderer> renderer;  // none: that of its object
    int width = 1, height = 1;               // in cells
    float playSpeed = 0.1f;                  // seconds for a cell
    bool isLoop = true;                      // else its object is destroyed behind the last cell
    float lifeTime = 1;                      // spare

    void frame() override;

  private:
    void ShowCell(glm::ivec2 cells);

    float life = 990;  // of this cell; the first frame already turns
    int count = 0;

    FIELDS(AnimatedUV, Component, isLoop, width, height, lifeTime, playSpeed, renderer)
};
