#pragma once

#include <string>

#include "engine/draw/RenewableTexture.h"

namespace engine {

// A picture that stays the text of an SVG until it is first painted. Its size is what a large screen needs;
// where it is shown smaller, it gets only a half or three quarters of that width and height in pixels.
class SvgTexture : public RenewableTexture {
  public:
    static std::shared_ptr<Texture> fromText(std::string text);  // none if it is no such picture

    SvgTexture(std::string text, glm::ivec2 size);

    // What the drawing shows from one share of its width to another. Beyond 0 and 1 there is something if its
    // tag says overflow="visible"; for others there is none.
    std::shared_ptr<Texture> stretch(float from, float to) const;

    float detail() const override { return wanted; }
    void sharpen() override;

  private:
    PictureOrder::Maker maker() const override;

    std::shared_ptr<const std::string> text;
    float wanted = 0.5f;
};

}  // namespace engine
