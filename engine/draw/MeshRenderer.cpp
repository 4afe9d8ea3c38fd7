/*
 * Draws the mesh, or a rectangle centred on the object's origin, once for each material that isn't
 * null, in their order.
 */
#include "engine/draw/MeshRenderer.h"

#include "engine/scene/Object.h"

namespace engine {

void MeshRenderer::draw(Painter& painter) {
    Mesh rectangle;
    if (mesh.isEmpty()) rectangle.addRectangle(-size / 2.f, size / 2.f, {0, 0}, {1, 1}, glm::vec4(1));
    for (const auto& material : sharedMaterials)
        if (material) painter.draw(mesh.isEmpty() ? rectangle : mesh, *material, object()->matrix());
}

}  // namespace engine
