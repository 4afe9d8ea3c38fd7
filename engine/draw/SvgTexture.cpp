#include "engine/draw/SvgTexture.h"

#include <algorithm>

namespace engine {

std::shared_ptr<Texture> SvgTexture::fromText(std::string text) {
    const std::optional<glm::ivec2> units = sizeOfSvg(text);
    if (!units) return nullptr;
    return std::make_shared<SvgTexture>(std::move(text), glm::vec2(*units) * SVG_PIXELS_PER_UNIT);
}

SvgTexture::SvgTexture(std::string text, glm::ivec2 size)
    : RenewableTexture(size),
      text(std::make_shared<std::string>(std::move(text))) {}

void SvgTexture::sharpen() {
    wanted = std::min(wanted + 0.25f, 1.f);
    renew();
}

PictureOrder::Maker SvgTexture::maker() const {
    return [text = text, scale = SVG_PIXELS_PER_UNIT * wanted] { return drawSvg(*text, scale); };
}

}  // namespace engine
