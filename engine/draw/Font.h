#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/assets/Asset.h"

struct _TTF_Font;

namespace engine {

// The picture of one character, as much of it as is not empty.
struct GlyphImage {
    int width = 0, height = 0;
    std::vector<uint8_t> coverage;  // 0 to 255, row by row from the top
    int left = 0, top = 0;          // its place as seen from the character's start on the base line, y up
};

// A font file: TrueType or OpenType, as an asset or one of the device's. Needs no display. Measures are those
// of a text of size 1.
class Font : public AssetBase {
  public:
    ~Font() override;

    static std::shared_ptr<Font> fromBytes(std::string bytes);  // none if it is no font
    static std::shared_ptr<Font> open(const std::filesystem::path& file, int face = 0);  // none if missing

    bool has(char32_t character) { return measure(character).exists; }
    float advance(char32_t character) { return measure(character).advance; }
    float kerning(char32_t left, char32_t right);  // moves the right one

    // `outline` pixels wide; 0 fills the character.
    GlyphImage draw(char32_t character, int pixelSize, int outline);

    const uint32_t number;  // never given twice

  private:
    struct Measure {
        float advance;
        bool exists;
    };

    Font(std::string bytes, _TTF_Font* file);
    const Measure& measure(char32_t character);
    void setLook(int pixelSize, int outline);
    int measureText(std::initializer_list<char32_t> characters);

    std::string bytes;  // that the file is read from
    _TTF_Font* file;
    int pixelSize = 0, outline = 0;

    std::unordered_map<char32_t, Measure> measures;
    std::vector<float> kernings;  // of the pairs of letters, as far as they were asked for
};

// Fonts are tried in order for each character.
using FontList = std::vector<AssetPtr<Font>>;

// Used by texts that name no font. Until the theme sets them, they are the device's own.
const FontList& defaultFonts(bool bold = false);
void setDefaultFonts(FontList regular, FontList bold);

}  // namespace engine
