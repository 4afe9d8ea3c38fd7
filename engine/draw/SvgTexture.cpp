#include "engine/draw/SvgTexture.h"

namespace engine {

std::shared_ptr<Texture> SvgTexture::fromText(std::string text) {
    const std::optional<glm::ivec2> units = sizeOfSvg(text);
    if (!units) return nullptr;
    return std::make_shared<SvgTexture>(std::move(text), glm::vec2(*units) * SVG_PIXELS_PER_UNIT);
}

unsigned SvgTexture::handle() {
    if (drawn < wanted) upload(readSvg(text, SVG_PIXELS_PER_UNIT * wanted).value_or(Image({1, 1})));
    drawn = wanted;
    return number;
}

}  // namespace engine
