/*
 * Keeps the text of an SVG and makes jobs that draw it at `wanted` of its full size, which
 * sharpen() raises from a half in quarters up to 1.
 */
#include "engine/draw/SvgTexture.h"

#include <algorithm>
#include <fmt/format.h>

namespace engine {

std::shared_ptr<Texture> SvgTexture::fromText(std::string text) {
    const std::optional<glm::ivec2> units = sizeOfSvg(text);
    if (!units) return nullptr;
    return std::make_shared<SvgTexture>(std::move(text), glm::vec2(*units) * SVG_PIXELS_PER_UNIT);
}

SvgTexture::SvgTexture(std::string text, glm::ivec2 size)
    : RenewableTexture(size),
      text(std::make_shared<std::string>(std::move(text))) {}

std::shared_ptr<Texture> SvgTexture::stretch(float from, float to) const {
    const size_t start = text->find("<svg"), end = text->find('>', start);
    if (text->substr(start, end - start).find(R"(overflow="visible")") == std::string::npos) return nullptr;
    const glm::ivec2 units = glm::vec2(size()) / SVG_PIXELS_PER_UNIT;
    // With 200 units, from -0.5 to 1.5 gives left -100 and width 400. The new tag has no overflow,
    // so the result can't be stretched again.
    const float left = units.x * from, width = units.x * (to - from);
    return fromText(fmt::format(R"(<svg width="{1:.0f}" height="{2}" viewBox="{0:.0f} 0 {1:.0f} {2}">)", left,
                                width, units.y) +
                    text->substr(end + 1));
}

void SvgTexture::sharpen() {
    wanted = std::min(wanted + 0.25f, 1.f);
    renew();
}

PictureOrder::Maker SvgTexture::maker() const {
    // Shares the text and copies the scale, so the job doesn't depend on this texture staying
    // alive.
    return [text = text, scale = SVG_PIXELS_PER_UNIT * wanted] { return drawSvg(*text, scale); };
}

}  // namespace engine
