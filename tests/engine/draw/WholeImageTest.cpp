/*
 * Checks that a PNG, a JPEG and an SVG are read when complete, refused at every shorter length,
 * and do no harm when single bits are flipped.
 */
#include "engine/draw/WholeImage.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include "engine/draw/Image.h"
#include "tests/engine/base/LogRecorder.h"

namespace engine {
namespace {

Image stripes() {
    Image image({40, 30});
    for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = Pixel(i * 7, i / 3, i * i, 255);
    return image;
}

std::string jpeg(Image image) {
    // The surface borrows the pixels of image, which must stay alive until the surface is freed.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.data(), image.size.x, image.size.y,
                                                              32, image.size.x * 4, SDL_PIXELFORMAT_RGBA32);
    std::string bytes(1 << 16, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    IMG_SaveJPG_RW(surface, file, 0, 80);
    // After writing, the position is the length of the JPEG, so it has to be read before the file
    // is closed.
    bytes.resize(SDL_RWtell(file));
    SDL_RWclose(file);
    SDL_FreeSurface(surface);
    return bytes;
}

std::string drawing() {
    return R"(<svg width="9" height="9"><path d="M1 1 L8 1 L4 8 Z" fill="#ff0000"/></svg>)";
}

TEST(WholeImage, ACutPictureIsRefusedAndADamagedOneHarmsNobody) {
    const LogRecorder log;
    for (const std::string& whole : {writePng(stripes()), jpeg(stripes()), drawing()}) {
        EXPECT_TRUE(isWholeImage(whole));
        EXPECT_TRUE(readImage(whole));
        for (size_t length = 0; length < whole.size(); ++length)
            ASSERT_FALSE(readImage(whole.substr(0, length))) << length;
        // Steps of 7 reach every byte at changing bits: 14 is bit 6 of byte 1. The result is
        // ignored, since damage may go unnoticed; reading must merely not crash.
        for (size_t bit = 0; bit < whole.size() * 8; bit += 7) {
            std::string damaged = whole;
            damaged[bit / 8] ^= 1 << bit % 8;
            readImage(damaged);
        }
    }
}

}  // namespace
}  // namespace engine
