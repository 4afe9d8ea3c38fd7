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

namespace engine {

class Texture;

enum class TextEffect { None, Shadow, Outline, Outline8 };  // Outline8 is rounder
ENUM_NAMES(TextEffect, None, Shadow, Outline, Outline8)

enum class TextAlignment { Left, Centre, Right };
ENUM_NAMES(TextAlignment, Left, Centre, Right)

struct TextStyle {
    FontList fonts;  // none: the default ones
    float size = 24;
    bool bold = false;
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
    glm::vec2 at;   // the left end on the base line
    float advance;
};

struct TextLine {
    size_t firstGlyph, endGlyph;
    size_t offset, endOffset;  // in the text, without the line break
    float left, width;
    float baseline;
};

struct TextLayout {
    std::vector<PlacedGlyph> glyphs;  // without spaces and line breaks at the ends of lines
    std::vector<TextLine> lines;      // at least one
    glm::vec2 size{0, 0};
};

// Breaks the text into lines not wider than `width`, between words or Chinese characters; 0 is no limit.
// Works without a display.
TextLayout layoutText(std::string_view text, const TextStyle& style, float width = 0);

// The colour of the text from a byte on.
struct TextColour {
    size_t offset;
    glm::vec4 colour;
};

// Adds the text's pictures, effects first, to the meshes that `meshOf` gives for their textures. `topLeft` is
// the place of the layout; `pixelsPerUnit` tells how large the text will stand on the screen. The first
// colour stands for offset 0.
void fillText(const TextLayout& layout, const TextStyle& style, std::span<const TextColour> colours,
              glm::vec2 topLeft, float pixelsPerUnit,
              FunctionRef<Mesh&(const AssetPtr<Texture>& texture)> meshOf);

}  // namespace engine
