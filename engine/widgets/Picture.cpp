#include "engine/widgets/Picture.h"

#include <utility>

#include "engine/base/Rounding.h"

namespace engine {

void Picture::setTexture(AssetPtr<Texture> texture) {
    if (texture == ownTexture) return;
    ownTexture = std::move(texture);
    changed();
    if (hasFixedAspect) setSize(ownSize);
}

void Picture::sizeToPicture() {
    if (ownTexture) Widget::setSize(ownTexture->size());
}

void Picture::setUv(const Rect& uv) {
    if (uv == ownUv) return;
    ownUv = uv;
    changed();
}

void Picture::setKeepsAspect(bool keeps) {
    hasFixedAspect = keeps;
    setSize(ownSize);
}

void Picture::setSize(glm::ivec2 size) {
    const glm::vec2 picture = textureSize();
    if (hasFixedAspect && picture.x > 0 && picture.y > 0) {
        const bool onlyHeightIsNew = size.x == ownSize.x && size.y != ownSize.y;
        if (onlyHeightIsNew)
            size.x = toInt(size.y * picture.x / picture.y);
        else
            size.y = toInt(size.x * picture.y / picture.x);
    }
    Widget::setSize(size);
}

void Picture::fill(WidgetMesh& mesh) {
    if (!ownTexture) return;
    const Rect rect = shownRect();
    const Rect uv{ownUv.at(shownPart().min), ownUv.at(shownPart().max)};
    mesh.with(ownTexture).addRectangle(rect.min, rect.max, uv.min, uv.max, {glm::vec3(colour()), 1});
}

}  // namespace engine
