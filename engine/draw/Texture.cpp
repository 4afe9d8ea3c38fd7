#include "engine/draw/Texture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <utility>

#include "engine/draw/Graphics.h"

namespace engine {

namespace {

// As OpenGL gets it: the bottom row first, colours multiplied by alpha, so that edges stay clean when
// pictures are scaled.
void prepare(Image& image) {
    const auto row = [&](int y) { return image.pixels.data() + static_cast<size_t>(y) * image.size.x; };
    for (int y = 0; y < image.size.y / 2; ++y)
        std::swap_ranges(row(y), row(y + 1), row(image.size.y - 1 - y));
    for (Pixel& pixel : image.pixels) {
        const auto faded = [&](int part) { return static_cast<uint8_t>((part * pixel.a + 127) / 255); };
        pixel = Pixel(faded(pixel.r), faded(pixel.g), faded(pixel.b), pixel.a);
    }
}

}  // namespace

std::shared_ptr<Texture> Texture::fromBytes(std::string_view bytes) {
    auto image = readImage(bytes);
    return image ? std::make_shared<Texture>(std::move(*image)) : nullptr;
}

Texture::~Texture() {
    forget();
}

void Texture::forget() {
    if (number && canDraw()) glDeleteTextures(1, &number);
    number = 0;
}

void Texture::setImage(Image image) {
    pixelSize = image.size;
    waiting = std::move(image);
}

unsigned Texture::handle() {
    if (!waiting.pixels.empty()) upload(std::exchange(waiting, Image()));
    return number;
}

void Texture::makeHandle() {
    if (!number) glGenTextures(1, &number);
    glBindTexture(GL_TEXTURE_2D, number);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
}

void Texture::upload(Image image) {
    makeHandle();
    prepare(image);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.size.x, image.size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 image.pixels.data());
    if (!shrinksSmoothly) return;
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

}  // namespace engine
