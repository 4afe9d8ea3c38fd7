#pragma once

#include <algorithm>
#include <string>

#include "engine/draw/Texture.h"

namespace engine {

// A picture that stays the text of an SVG until it is first painted. Its size is what a large screen needs;
// where it is shown smaller, it gets only a half or three quarters of that width and height in pixels.
class SvgTexture : public Texture {
  public:
    static std::shared_ptr<Texture> fromText(std::string text);  // none if it is no such picture

    SvgTexture(std::string text, glm::ivec2 size) : Texture(size), text(std::move(text)) {}

    float detail() const override { return wanted; }
    void sharpen() override { wanted = std::min(wanted + 0.25f, 1.f); }
    unsigned handle() override;

  private:
    std::string text;
    float wanted = 0.5f, drawn = 0;
};

}  // namespace engine
