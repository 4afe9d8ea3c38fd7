#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

// What is known of a character in a font, for a text of size 1.
struct GlyphMeasure {
    float advance = 0;
    bool exists = false;  // in this font
};

// A font file: TrueType or OpenType, as a built-in resource or from a bundle. Measuring needs no display.
class Font : public Asset {
  public:
    explicit Font(std::string bytes);
    ~Font() override;

    // A file of the device; none if it is missing or no font.
    static std::shared_ptr<Font> open(const std::filesystem::path& file);

    const GlyphMeasure& measure(char32_t character);
    float kerning(char32_t left, char32_t right);  // added between the two

    float ascent() const;      // from the top of a line to its base line, for a text of size 1
    float lineHeight() const;  // from one base line to the next

  private:
    friend class GlyphPages;
    class File;
    std::unique_ptr<File> file;
};

// Fonts are tried in order for each character.
using FontList = std::vector<AssetPtr<Font>>;

// Used by texts that name no font. The theme may set it; until then the device's own fonts are used.
const FontList& defaultFonts();
void setDefaultFonts(FontList fonts);

}  // namespace engine
