/*
 * Builds the figure's mesh anew for each draw and paints it with each material, using the matrix
 * of this object even when the figure belongs to another.
 */
#include "engine/motion/skeleton/SkeletonRenderer.h"

#include "engine/motion/skeleton/Skeleton.h"
#include "engine/scene/Object.h"

namespace engine {

void SkeletonRenderer::draw(Painter& painter) {
    Skeleton* skeleton = source ? source.get() : object()->get<Skeleton>();
    // Asking for the pose also builds it if need be.
    if (!skeleton || !skeleton->pose()) return;
    mesh.clear();
    skeleton->pose()->addTo(mesh);
    for (const auto& material : sharedMaterials)
        if (material) painter.draw(mesh, *material, object()->matrix(), skeleton->colour());
}

}  // namespace engine
