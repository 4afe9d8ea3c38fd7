#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/EnumNames.h"
#include "engine/base/FunctionRef.h"
#include "engine/draw/Font.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"

namespace engine {

enum class TextEffect { None, Shadow, Outline, Outline8 };  // both outlines look alike
ENUM_NAMES(TextEffect, None, Shadow, Outline, Outline8)

enum class TextAlignment { Left, Centre, Right };
ENUM_NAMES(TextAlignment, Left, Centre, Right)

struct TextStyle {
    FontList fonts = {};  // none: the default ones,
    bool bold = false;    // regular or bold
    float size = 24;
    float letterSpacing = 0;
    float lineSpacing = 0;
    TextAlignment alignment = TextAlignment::Left;

    TextEffect effect = TextEffect::None;
    glm::vec2 effectDistance{1, 1};
    glm::vec4 effectColour{0, 0, 0, 1};
};

// A character with its place. All places are in units of the design, x to the right and y up from the top
// left corner of the text.
struct PlacedGlyph {
    char32_t character;
    Font* font;
    size_t offset;  // of the character in the text, in bytes
    float x;        // its left end
    float advance;
};

struct TextLine {
    size_t firstGlyph, endGlyph;
    size_t offset;  // of its first character in the text
    float width;    // without spaces at its end
    float baseline;
};

struct TextLayout {
    std::vector<PlacedGlyph> glyphs;  // all characters but line breaks
    std::vector<TextLine> lines;      // at least one
    glm::vec2 size{0, 0};             // of the widest line, and of all lines together
};

// Breaks the text into lines not wider than `width`, between words or Chinese characters; 0 is no limit.
// Lines are aligned within `width`, or within the widest line. Works without a display.
TextLayout layoutText(std::string_view text, const TextStyle& style, float width = 0);

// The colour of the text from a byte on.
struct TextColour {
    size_t offset;
    glm::vec4 colour;
};

// Adds the pictures of a text, effects first, to the meshes that `meshOf` gives for their textures. `topLeft`
// is the place of the text, `pixelsPerUnit` how large it will stand on the screen. Colours are in the order
// of the text, the first is that of its beginning. Adds nothing while drawing is switched off.
void fillText(const TextLayout& layout, const TextStyle& style, std::span<const TextColour> colours,
              glm::vec2 topLeft, float pixelsPerUnit,
              FunctionRef<Mesh&(const AssetPtr<Texture>& texture)> meshOf);

}  // namespace engine
