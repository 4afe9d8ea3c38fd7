#include "engine/draw/SvgTexture.h"

#include <algorithm>

namespace engine {

std::shared_ptr<Texture> SvgTexture::fromText(std::string text) {
    const std::optional<glm::ivec2> units = sizeOfSvg(text);
    if (!units) return nullptr;
    return std::make_shared<SvgTexture>(std::move(text), glm::vec2(*units) * SVG_PIXELS_PER_UNIT);
}

void SvgTexture::sharpen() {
    wanted = std::min(wanted + 0.25f, 1.f);
    renew();
}

Image SvgTexture::makePixels() const {
    return readSvg(text, SVG_PIXELS_PER_UNIT * wanted).value_or(Image({1, 1}));
}

}  // namespace engine
