/*
 * Opens fonts with SDL_ttf, measures characters and draws them as coverage images. The library
 * goes on reading from the asset's bytes or from a mapped file for as long as the font is open.
 * Advances and kernings are measured at one large size, divided by it and kept. Measuring and
 * drawing share a single TTF_Font, so each sets size and outline through setLook before it asks
 * for anything that depends on them.
 */
#include "engine/draw/Font.h"

#include <SDL_ttf.h>
#include <algorithm>
#include <cmath>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

// Large enough that its whole pixels measure texts of any size.
constexpr int MEASURING_SIZE = 256;

constexpr char32_t FIRST_LETTER = U'A', END_LETTER = U'z' + 1;
// 58 characters, including the six signs between Z and a, so the table of pairs has 58 * 58 = 3364
// entries.
constexpr int LETTERS = END_LETTER - FIRST_LETTER;
// Marks a pair that hasn't been measured; no real kerning comes near it.
constexpr float UNKNOWN = 1e9f;

// Runs when the library closes the source. The length of the mapping is taken from the source's
// own bounds, and SDL_FreeRW releases only the struct.
int unmapFile(SDL_RWops* source) {
    const auto& memory = source->hidden.mem;
    munmap(memory.base, memory.stop - memory.base);
    SDL_FreeRW(source);
    return 0;
}

// Mapped into memory: a font is read in small pieces all the time, and through the file system each of them
// would cost two calls.
SDL_RWops* mapFile(const std::filesystem::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat found{};
    const bool isThere = file >= 0 && fstat(file, &found) == 0;
    // An empty file fails here too, since mmap refuses a length of 0.
    void* start = isThere ? mmap(nullptr, found.st_size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    // The mapping stays valid after the file is closed.
    if (file >= 0) close(file);
    if (start == MAP_FAILED) {
        // openTtf logs this text when it is given no source.
        SDL_SetError("no file %s", path.c_str());
        return nullptr;
    }
    SDL_RWops* source = SDL_RWFromConstMem(start, static_cast<int>(found.st_size));
    // The source's usual close knows nothing of the mapping and would leave it in place.
    source->close = unmapFile;
    return source;
}

TTF_Font* openTtf(SDL_RWops* source, int face) {
    static const bool works = TTF_Init() == 0;
    // The 1 hands the source to the library, which closes it together with the font, or at once if
    // opening fails.
    TTF_Font* font = works && source ? TTF_OpenFontIndexRW(source, 1, MEASURING_SIZE, face) : nullptr;
    if (font)
        TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
    else
        logError(std::string("a font can't be read: ") + SDL_GetError());
    return font;
}

// Chinese characters fill a square. Measuring one of them saves to measure thousands.
bool isChinese(char32_t character) {
    return character >= 0x4E00 && character < 0xA000;
}

bool isLetter(char32_t character) {
    return character >= FIRST_LETTER && character < END_LETTER;
}

const AssetKind<Font> fonts({"ttf", "otf", "ttc"},
                            [](const AssetFile& file) { return Font::fromBytes(file.bytes); });

uint32_t lastNumber = 0;

}  // namespace

// Takes over the open file. The size starts as the one openTtf used, so that setLook knows the
// true state.
Font::Font(std::string bytes, TTF_Font* file)
    : number(++lastNumber),
      bytes(std::move(bytes)),
      file(file),
      pixelSize(MEASURING_SIZE) {}

Font::~Font() {
    // The bytes are destroyed only after this body, so they are still there while the library
    // closes its source.
    TTF_CloseFont(file);
}

std::shared_ptr<Font> Font::fromBytes(std::string bytes) {
    // The file goes on reading from the text, which keeps its memory when it is moved.
    TTF_Font* file = openTtf(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 0);
    return file ? std::shared_ptr<Font>(new Font(std::move(bytes), file)) : nullptr;
}

std::shared_ptr<Font> Font::open(const std::filesystem::path& path, int face) {
    TTF_Font* file = openTtf(mapFile(path), face);
    return file ? std::shared_ptr<Font>(new Font("", file)) : nullptr;
}

void Font::setLook(int newSize, int newOutline) {
    // Each change makes the library drop its cached glyphs, so equal values are skipped.
    if (pixelSize != newSize) TTF_SetFontSize(file, newSize);
    if (outline != newOutline) TTF_SetFontOutline(file, newOutline);
    pixelSize = newSize;
    outline = newOutline;
}

const Font::Measure& Font::measure(char32_t character) {
    const auto [entry, isNew] = measures.try_emplace(character);
    if (!isNew) return entry->second;
    Measure& result = entry->second;
    result.exists = TTF_GlyphIsProvided32(file, character) != 0;
    constexpr char32_t anyChinese = U'一';
    // The last condition ends the recursion: the sample character itself is measured below.
    if (result.exists && isChinese(character) && character != anyChinese) {
        // The inner call may add an entry, but references into an unordered_map survive that, so
        // result stays valid.
        result.advance = measure(anyChinese).advance;
        return result;
    }
    setLook(MEASURING_SIZE, 0);
    int advance = 0;
    TTF_GlyphMetrics32(file, character, nullptr, nullptr, nullptr, nullptr, &advance);
    result.advance = static_cast<float>(advance) / MEASURING_SIZE;
    return result;
}

// The library moves letters together when it measures texts, but does not tell by how much.
float Font::kerning(char32_t left, char32_t right) {
    if (!isLetter(left) || !isLetter(right)) return 0;
    if (kernings.empty()) kernings.resize(LETTERS * LETTERS, UNKNOWN);
    // One row for each left letter: A followed by V is entry 0 * 58 + 21.
    float& result = kernings[(left - FIRST_LETTER) * LETTERS + right - FIRST_LETTER];
    if (result != UNKNOWN) return result;
    setLook(MEASURING_SIZE, 0);
    // Both sides hold the same letters, so their widths cancel out and the shift between left and
    // right remains, provided H isn't moved against its neighbours. With widths 600 + 350 - 480 -
    // 490 the pair moves by -20 pixels, about -0.078 at size 1.
    const int moved = measureText({U'H', left, right, U'H'}) + measureText({U'H', U'H'}) -
                      measureText({U'H', left, U'H'}) - measureText({U'H', right, U'H'});
    return result = static_cast<float>(moved) / MEASURING_SIZE;
}

int Font::measureText(std::initializer_list<char32_t> letters) {
    // Each character is cut to one byte, which is valid UTF-8 only for ASCII; kerning lets nothing
    // else through.
    const std::string text(letters.begin(), letters.end());
    int width = 0;
    TTF_SizeUTF8(file, text.c_str(), &width, nullptr);
    return width;
}

GlyphImage Font::draw(char32_t character, int size, int outlineWidth) {
    setLook(size, outlineWidth);
    int left = 0;
    TTF_GlyphMetrics32(file, character, &left, nullptr, nullptr, nullptr, nullptr);
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
        TTF_RenderGlyph32_Blended(file, character, {255, 255, 255, 255}), &SDL_FreeSurface);
    if (!surface) return {};

    const auto coverage = [&](int x, int y) {
        const auto* row = static_cast<const uint8_t*>(surface->pixels) + y * surface->pitch;
        // The top byte of a pixel is its alpha. The text is drawn in white, so alpha alone tells
        // the coverage.
        return static_cast<uint8_t>(reinterpret_cast<const uint32_t*>(row)[x] >> 24);
    };
    // The bounds start inside out; if no pixel is covered, maxX stays -1 and the result is empty.
    int minX = surface->w, maxX = -1, minY = surface->h, maxY = -1;
    for (int y = 0; y < surface->h; ++y)
        for (int x = 0; x < surface->w; ++x) {
            if (!coverage(x, y)) continue;
            minX = std::min(minX, x);
            maxX = std::max(maxX, x);
            minY = std::min(minY, y);
            maxY = std::max(maxY, y);
        }
    if (maxX < minX) return {};  // a space

    // The library leaves room for the outline above and below the line, but starts at its left end.
    GlyphImage image;
    image.width = maxX - minX + 1;
    image.height = maxY - minY + 1;
    // The surface starts at the character's origin, or further left if the glyph reaches there.
    // With left -3, outline 2 and minX 0 the picture starts at -5.
    image.left = std::min(left, 0) - outlineWidth + minX;
    // With an ascent of 40, outline 2 and ten empty rows, the top lies 28 pixels above the base
    // line.
    image.top = TTF_FontAscent(file) - outlineWidth - minY;
    image.coverage.reserve(image.width * image.height);
    for (int y = minY; y <= maxY; ++y)
        for (int x = minX; x <= maxX; ++x) image.coverage.push_back(coverage(x, y));
    return image;
}

namespace {

FontList& chosenFonts(bool bold) {
    static FontList regularFonts, boldFonts;
    return bold ? boldFonts : regularFonts;
}

FontList deviceFonts(bool bold) {
    const std::string file = bold ? "NotoSansCJK-Bold.ttc" : "NotoSansCJK-Regular.ttc";
    constexpr int traditionalChinese = 3;  // the face with its shapes of characters
    // The list has an entry even if the file can't be opened, so defaultFonts tries the device
    // only once.
    return {Font::open("/usr/share/fonts/opentype/noto/" + file, traditionalChinese)};
}

}  // namespace

const FontList& defaultFonts(bool bold) {
    FontList& fonts = chosenFonts(bold);
    if (fonts.empty()) fonts = deviceFonts(bold);
    return fonts;
}

// Changes the lists in place, so references from defaultFonts see the new fonts. An empty list
// brings back the device's fonts at the next request.
void setDefaultFonts(FontList regular, FontList bold) {
    chosenFonts(false) = std::move(regular);
    chosenFonts(true) = std::move(bold);
}

}  // namespace engine
