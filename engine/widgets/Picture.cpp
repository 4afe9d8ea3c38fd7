/*
 * A widget that draws one texture, as a rectangle or, when partly filled, as a round section. The
 * setters for texture, uv and fill report a change only when the value is a new one.
 */
#include "engine/widgets/Picture.h"

#include <algorithm>
#include <utility>

#include "engine/base/Rounding.h"
#include "engine/widgets/Shapes.h"

namespace engine {

void Picture::setTexture(AssetPtr<Texture> texture) {
    if (texture == ownTexture) return;
    ownTexture = std::move(texture);
    changed();
    if (hasFixedAspect) setSize(ownSize);
}

void Picture::sizeToPicture() {
    // Goes past the override, as the texture's own size needs no correction.
    if (ownTexture) Widget::setSize(ownTexture->size());
}

void Picture::setUv(const Rect& uv) {
    if (uv == ownUv) return;
    ownUv = uv;
    changed();
}

void Picture::setFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (std::exchange(ownFill, amount) != amount) changed();
}

void Picture::setKeepsAspect(bool keeps) {
    hasFixedAspect = keeps;
    // With the size unchanged the width decides and the height follows.
    setSize(ownSize);
}

void Picture::setSize(glm::ivec2 size) {
    const glm::vec2 picture = textureSize();
    if (hasFixedAspect && picture.x > 0 && picture.y > 0) {
        // A texture of 200 x 100 shown at 100 x 50 and set to 100 x 80 becomes 160 x 80. If both
        // are new, the width decides.
        const bool onlyHeightIsNew = size.x == ownSize.x && size.y != ownSize.y;
        if (onlyHeightIsNew)
            size.x = toInt(size.y * picture.x / picture.y);
        else
            size.y = toInt(size.x * picture.y / picture.x);
    }
    Widget::setSize(size);
}

void Picture::fill(WidgetMesh& mesh) {
    if (!ownTexture || ownFill <= 0) return;
    const Rect rect = shownRect();
    // The texture is cut by the same part as the rectangle, so the picture is cropped and not
    // squeezed.
    const Rect uv{ownUv.at(shownPart().min), ownUv.at(shownPart().max)};
    const glm::vec4 tint(glm::vec3(colour()), 1);
    if (ownFill < 1)
        addRound(mesh.with(ownTexture), uv, rect, ownFill, tint);
    else
        mesh.with(ownTexture).addRectangle(rect.min, rect.max, uv.min, uv.max, tint);
}

}  // namespace engine
