/*
 * Holds the materials of a renderer, copying shared ones only on demand, and tells the painter its
 * order and layer.
 */
#include "engine/draw/Renderer.h"

#include <utility>

#include "engine/scene/Object.h"

namespace engine {

std::vector<std::shared_ptr<Material>>& Renderer::materials() {
    // Copies once and in place, so later calls return the same materials; empty slots stay empty.
    if (!std::exchange(hasOwnMaterials, true))
        for (auto& material : sharedMaterials)
            if (material) material = std::make_shared<Material>(*material);
    return sharedMaterials;
}

void Renderer::setMaterials(std::vector<std::shared_ptr<Material>> shared) {
    sharedMaterials = std::move(shared);
    hasOwnMaterials = false;
}

DrawOrder Renderer::drawOrder() const {
    return {.sortingLayer = sortingLayer, .sortingOrder = sortingOrder, .z = object()->position().z};
}

int Renderer::layer() const {
    return object()->layer;
}

}  // namespace engine
