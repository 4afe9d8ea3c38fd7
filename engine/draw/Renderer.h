#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/scene/Component.h"

namespace engine {

// Base of what stands in the world by itself, outside of any panel: sprites, meshes, particles, skeletons,
// lines.
class Renderer : public Component, public Drawable {
  public:
    int sortingLayer = 0;
    int sortingOrder = 0;

    // Shared with others until this renderer asks for its own copies.
    std::vector<std::shared_ptr<Material>> sharedMaterials;
    std::vector<std::shared_ptr<Material>>& materials();
    void setMaterials(std::vector<std::shared_ptr<Material>> shared);

    DrawOrder drawOrder() const override;
    int layer() const override;

  private:
    bool hasOwnMaterials = false;

    FIELDS(Renderer, Component, sortingLayer, sortingOrder, (materials, sharedMaterials))
};

}  // namespace engine
