#pragma once

#include "engine/draw/Font.h"
#include "engine/draw/Texture.h"

namespace engine {

// Where the picture of a character lies in a texture.
struct GlyphPicture {
    AssetPtr<Texture> page;        // none for a space
    glm::vec2 uvMin{0}, uvMax{0};  // bottom left and top right corner
    glm::vec2 min{0}, max{0};      // place in pixels, from the character's start on the base line
};

// Characters are drawn once for each size and kept in textures that all texts share.
const GlyphPicture& glyphPicture(Font& font, char32_t character, int pixelSize, int outline);

}  // namespace engine
