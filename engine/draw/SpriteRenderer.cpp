/*
 * Draws a single rectangle, centred on the object's origin, with an atlas frame or a whole
 * texture; size() and draw() both ask picture(), so they agree on what is shown.
 */
#include "engine/draw/SpriteRenderer.h"

#include <utility>

#include "engine/scene/Object.h"

namespace engine {

AtlasFrame SpriteRenderer::picture() const {
    if (sprite.atlas) {
        const AtlasFrame* found = sprite.atlas->find(sprite.name);
        return found ? *found : AtlasFrame();
    }
    AtlasFrame whole;
    if (sprite.texture) whole.size = sprite.texture->size();
    return whole;
}

glm::vec2 SpriteRenderer::size() const {
    return picture().size / pixelsPerUnit;
}

void SpriteRenderer::draw(Painter& painter) {
    AtlasFrame shown = picture();
    if (shown.size.x <= 0) return;
    // Mirrors the picture alone; the rectangle stays as it is.
    if (flipX) std::swap(shown.uvMin.x, shown.uvMax.x);
    const glm::vec2 half = size() / 2.f;
    Mesh mesh;
    mesh.addRectangle(-half, half, shown.uvMin, shown.uvMax, colour);

    // A copy, as the texture set below must not reach others that share the material.
    Material material = sharedMaterials.empty() || !sharedMaterials[0] ? Material() : *sharedMaterials[0];
    material.mainTexture = sprite.atlas ? sprite.atlas->texture : sprite.texture;
    painter.draw(mesh, material, object()->matrix());
}

}  // namespace engine
