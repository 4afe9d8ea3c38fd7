/*
 * Keeps drawn characters in large shared textures and tells where each one lies. On a key not seen
 * before, the font draws the character and store() places it on the newest page, or on a new one
 * if it finds no room there. Placing only queues the pixels; they go to OpenGL when the page is
 * next asked for its handle.
 */
#include "engine/draw/GlyphPages.h"

#include <GLES3/gl3.h>
#include <optional>
#include <unordered_map>
#include <utility>

#include "engine/draw/ShelfPacker.h"

namespace engine {

namespace {

constexpr int PAGE_SIZE = 2048;

// A texture that is filled bit by bit. It has one byte for each pixel, which the shader reads as white with
// that alpha.
class GlyphPage : public Texture {
  public:
    GlyphPage() : Texture(glm::ivec2(PAGE_SIZE)) { name = "glyphs"; }

    std::optional<glm::ivec2> add(const GlyphImage& image) {
        const auto place = packer.place({image.width, image.height});
        if (place) newGlyphs.emplace_back(*place, image);
        return place;
    }

    unsigned handle() override {
        if (!number) make();
        if (!newGlyphs.empty()) sendNewGlyphs();
        return number;
    }

  private:
    void make() {
        makeHandle();
        // Storage made without data has undefined contents; zeros keep the gaps transparent.
        const std::vector<uint8_t> blank(PAGE_SIZE * PAGE_SIZE);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, PAGE_SIZE, PAGE_SIZE, 0, GL_RED, GL_UNSIGNED_BYTE,
                     blank.data());
        for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    }

    void sendNewGlyphs() {
        glBindTexture(GL_TEXTURE_2D, number);
        // Rows come without padding: at the default alignment of 4, a glyph 5 wide would be read
        // as 8 bytes a row.
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        for (const auto& [place, image] : std::exchange(newGlyphs, {}))
            glTexSubImage2D(GL_TEXTURE_2D, 0, place.x, place.y, image.width, image.height, GL_RED,
                            GL_UNSIGNED_BYTE, image.coverage.data());
    }

    ShelfPacker packer{glm::ivec2(PAGE_SIZE)};
    std::vector<std::pair<glm::ivec2, GlyphImage>> newGlyphs;  // that OpenGL has not got yet
};

std::vector<std::shared_ptr<GlyphPage>> pages;
std::unordered_map<uint64_t, GlyphPicture> pictures;

// A size above 4095 or an outline above 255 would spill into its neighbour's bits, and two glyphs
// could share a key. The 21 bits of the character hold all of Unicode.
uint64_t keyOf(const Font& font, char32_t character, int pixelSize, int outline) {
    uint64_t key = font.number;
    key = key << 21 | character;
    key = key << 12 | static_cast<uint64_t>(pixelSize);
    return key << 8 | static_cast<uint64_t>(outline);
}

GlyphPicture store(const GlyphImage& image) {
    if (image.coverage.empty()) return {};
    auto place = pages.empty() ? std::nullopt : pages.back()->add(image);
    if (!place) {
        pages.push_back(std::make_shared<GlyphPage>());
        place = pages.back()->add(image);
    }
    if (!place) return {};  // larger than a page
    const glm::vec2 start = *place, size(image.width, image.height);
    const glm::vec2 min(image.left, image.top - image.height);
    // The top row is sent first, so the bottom has the larger y: a 10 x 20 glyph at (100, 40) gets
    // uvMin (100, 60) / 2048 and uvMax (110, 40) / 2048.
    return {.page = pages.back(),
            .uvMin = glm::vec2(start.x, start.y + size.y) / static_cast<float>(PAGE_SIZE),
            .uvMax = glm::vec2(start.x + size.x, start.y) / static_cast<float>(PAGE_SIZE),
            .min = min,
            .max = min + size};
}

}  // namespace

const GlyphPicture& glyphPicture(Font& font, char32_t character, int pixelSize, int outline) {
    const auto [entry, isNew] = pictures.try_emplace(keyOf(font, character, pixelSize, outline));
    // Empty pictures stay entered too, so a space is drawn only once. The reference outlasts later
    // insertions, as an unordered_map doesn't move its elements.
    if (isNew) entry->second = store(font.draw(character, pixelSize, outline));
    return entry->second;
}

}  // namespace engine
