/*
 * Decodes, draws and encodes pictures with SDL_image. PNG and JPEG bytes must be whole and
 * measured before they are decoded; an SVG is measured by its tag, or else by a trial drawing, and
 * then drawn at the wanted width. Loaded surfaces pass through toPlain, which brings them to one
 * pixel format, and toImage copies them into an Image. A failure travels as a null surface and
 * ends as an empty optional.
 */
#include "engine/draw/Image.h"

#include <GLES3/gl3.h>
#include <SDL_image.h>
#include <algorithm>
#include <climits>
#include <fmt/format.h>
#include <memory>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/ImageSize.h"
#include "engine/draw/Surface.h"
#include "engine/draw/WholeImage.h"

namespace engine {

namespace {

// Takes the surface over; it may be nullptr.
Surface toPlain(SDL_Surface* loaded) {
    Surface plain(loaded);
    // RGBA32 has its bytes in the order of Pixel on any machine, which toImage and makePaintable
    // rely on. A failed conversion leaves nullptr and is logged like a failed load.
    if (plain && plain->format->format != SDL_PIXELFORMAT_RGBA32)
        plain.reset(SDL_ConvertSurfaceFormat(plain.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!plain) logWarning(std::string("a picture can't be read: ") + SDL_GetError());
    return plain;
}

std::optional<Image> toImage(const Surface& surface) {
    if (!surface) return std::nullopt;
    Image image;
    image.size = {surface->w, surface->h};
    const auto* first = static_cast<const Pixel*>(surface->pixels);
    // Copies all rows as one block, which works because rows of four-byte pixels have no padding.
    image.pixels.assign(first, first + static_cast<size_t>(surface->w) * surface->h);
    return image;
}

struct FileCloser {
    void operator()(SDL_RWops* file) const { SDL_RWclose(file); }
};

// The stream reads the bytes where they are, so they must outlive it.
std::unique_ptr<SDL_RWops, FileCloser> reading(std::string_view bytes) {
    return {SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), FileCloser()};
}

}  // namespace

std::optional<Image> readImage(std::string_view bytes) {
    return readImageUpTo(bytes, INT_MAX);
}

std::optional<Image> readImageUpTo(std::string_view bytes, int longestSide) {
    return toImage(readSurface(bytes, longestSide));
}

Surface readSurface(std::string_view bytes, int longestSide) {
    // Otherwise they are loaded with the first pictures, which several threads may read at once.
    [[maybe_unused]] static const int libraries = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);

    const auto size = isWholeImage(bytes) ? measureImage(bytes) : std::nullopt;
    // The size is checked before decoding, so that an oversized picture never gets its memory.
    if (!size || std::max(size->x, size->y) > longestSide) {
        logWarning("a picture can't be read: it is damaged or too large");
        return nullptr;
    }

    // Left to guess, the library might take the bytes for another kind than the one that was measured.
    const auto file = reading(bytes);
    if (bytes.starts_with('\x89')) return toPlain(IMG_LoadPNG_RW(file.get()));
    if (bytes.starts_with('\xFF')) return toPlain(IMG_LoadJPG_RW(file.get()));
    return toPlain(IMG_LoadSizedSVG_RW(file.get(), size->x, size->y));  // it may name a second size
}

// Where the first tag doesn't tell it, the picture has to be drawn.
std::optional<glm::ivec2> sizeOfSvg(std::string_view text) {
    if (const auto size = measureImage(text)) return size;
    // The temporary stream lives until the end of the whole expression, so it is still open while
    // the library reads.
    const Surface drawn = toPlain(IMG_LoadSVG_RW(reading(text).get()));
    return drawn ? std::optional(glm::ivec2(drawn->w, drawn->h)) : std::nullopt;
}

std::optional<Image> readSvg(std::string_view text, float pixelsPerUnit) {
    return toImage(drawSvg(text, pixelsPerUnit));
}

Surface drawSvg(std::string_view text, float pixelsPerUnit) {
    const std::optional<glm::ivec2> units = sizeOfSvg(text);
    if (!units) return nullptr;
    constexpr float longestSide = 8192;
    const float most = longestSide / static_cast<float>(std::max({units->x, units->y, 1}));
    // Written as a negation so that NaN, for which each comparison is false, is caught as well.
    if (!(pixelsPerUnit <= most))
        logError(fmt::format("A picture can't be drawn at the scale {}", pixelsPerUnit));
    // A scale that is refused falls back to 1, or to less if the picture is larger than 8192
    // units: 10000 units are drawn at 0.8192. A negative scale becomes 0.
    const float scale = pixelsPerUnit <= most ? std::max(pixelsPerUnit, 0.f) : std::min(most, 1.f);
    // At least 1, because a width and height of 0 would ask the library for the natural size. The
    // height of 0 below keeps the proportions: 100 x 50 units at scale 2 become 200 x 100.
    const int width = std::max(1, static_cast<int>(units->x * scale + 0.5f));
    return toPlain(IMG_LoadSizedSVG_RW(reading(text).get(), width, 0));
}

Surface emptySurface() {
    return Surface(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32));
}

// Turns pixels in place into what OpenGL draws: bottom row first, colours multiplied by alpha. To
// be done once only, since a second call would turn the rows back and darken the colours again.
void makePaintable(Pixel* pixels, glm::ivec2 size) {
    const auto row = [&](int y) { return pixels + static_cast<size_t>(y) * size.x; };
    // Swaps rows from both ends; the middle one of an odd height stays.
    for (int y = 0; y < size.y / 2; ++y) std::swap_ranges(row(y), row(y + 1), row(size.y - 1 - y));
    for (Pixel* pixel = pixels; pixel != row(size.y); ++pixel) {
        // Adding 127 rounds to the nearest: 200 at alpha 128 gives (25600 + 127) / 255 = 100.
        const auto faded = [&](int part) { return static_cast<uint8_t>((part * pixel->a + 127) / 255); };
        *pixel = Pixel(faded(pixel->r), faded(pixel->g), faded(pixel->b), pixel->a);
    }
}

void makePaintable(SDL_Surface& surface) {
    makePaintable(static_cast<Pixel*>(surface.pixels), {surface.w, surface.h});
}

std::string writePng(const Image& image) {
    // The surface borrows the image's pixels without copying them; saving only reads them, so the
    // const_cast changes nothing.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Pixel*>(image.pixels.data()),
                                                             image.size.x, image.size.y, 32, image.size.x * 4,
                                                             SDL_PIXELFORMAT_RGBA32));
    std::string bytes(image.pixels.size() * sizeof(Pixel) * 2 + 4096, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    // The 0 leaves the stream open, as its position afterwards tells how long the PNG is. On
    // failure the result is an empty string.
    const bool written = surface && IMG_SavePNG_RW(surface.get(), file, 0) == 0;
    bytes.resize(written ? SDL_RWtell(file) : 0);
    SDL_RWclose(file);
    return bytes;
}

Image captureScreen() {
    if (!canDraw()) return Image();
    // The last camera may have drawn into a texture, so the screen has to be bound before reading.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return readPixels(device().screenSize);
}

}  // namespace engine
