#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>

#include "engine/base/Fields.h"
#include "engine/draw/Image.h"

namespace engine {

// The text of an atlas:
//
//     {"texture": "common", "pixelsPerUnit": 2,
//      "sprites": {"button": {"at": [left, top, width, height], "border": [left, right, top, bottom]}}}
//
// Rectangles count pixels of the texture from its top left corner, borders count units of the design. As
// people write it, there is no texture and there are no rectangles: each sprite is a file, SVG or PNG, in the
// folder that is named like the atlas. They are then put together when the atlas is loaded, or once by the
// packer.
struct AtlasText {
    struct Sprite {
        std::array<float, 4> at{};
        std::array<float, 4> border{};
        FIELDS(Sprite, void, at, border)
    };

    std::string texture;
    float pixelsPerUnit = SVG_PIXELS_PER_UNIT;
    Dictionary<std::string, Sprite> sprites;
    FIELDS(AtlasText, void, texture, pixelsPerUnit, sprites)

    bool isPacked() const { return !texture.empty(); }
};

// Draws all sprites into one picture and notes their rectangles. `read` gives the bytes of a file by the name
// and ending of a sprite, or none. A sprite without a file is left out, with an error in the log.
using SpriteReader =
    std::function<std::optional<std::string>(const std::string& sprite, const std::string& ending)>;
Image packSprites(AtlasText& atlas, const SpriteReader& read);

}  // namespace engine
