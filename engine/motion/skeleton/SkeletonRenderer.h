#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

class Skeleton;

// Draws a figure with each of its materials. A second one on another object shows the same figure with other
// materials, such as an outline.
class SkeletonRenderer : public Renderer {
  public:
    Ref<Skeleton> source;  // none: the one on its own object

    void draw(Painter& painter) override;

  private:
    Mesh mesh;  // kept for its memory

    FIELDS(SkeletonRenderer, Renderer, source)
};

}  // namespace engine
