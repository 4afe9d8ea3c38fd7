#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

// Shows a mesh with each of its materials, one over the other. Without a mesh of its own it is a rectangle.
class MeshRenderer : public Renderer {
  public:
    Mesh mesh;
    glm::vec2 size{1, 1};  // of the rectangle

    void draw(Painter& painter) override;

  private:
    FIELDS(MeshRenderer, Renderer, size)
};

}  // namespace engine
