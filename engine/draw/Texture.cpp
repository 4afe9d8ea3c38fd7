#include "engine/draw/Texture.h"

#include <GLES3/gl3.h>
#include <utility>

#include "engine/draw/Graphics.h"

namespace engine {

namespace {

// As OpenGL gets it: the bottom row first, colours multiplied by alpha, so that edges stay clean when
// pictures are scaled.
std::vector<Pixel> prepared(const Image& image) {
    std::vector<Pixel> pixels(image.pixels.size());
    Pixel* out = pixels.data();
    for (int y = image.size.y - 1; y >= 0; --y) {
        const Pixel* row = image.pixels.data() + static_cast<size_t>(y) * image.size.x;
        for (int x = 0; x < image.size.x; ++x) {
            const Pixel in = row[x];
            const auto faded = [&](int part) { return static_cast<uint8_t>((part * in.a + 127) / 255); };
            *out++ = Pixel(faded(in.r), faded(in.g), faded(in.b), in.a);
        }
    }
    return pixels;
}

}  // namespace

std::shared_ptr<Texture> Texture::fromBytes(std::string_view bytes) {
    auto image = readImage(bytes);
    return image ? std::make_shared<Texture>(std::move(*image)) : nullptr;
}

Texture::~Texture() {
    if (number && canDraw()) glDeleteTextures(1, &number);
}

void Texture::setImage(Image image) {
    pixelSize = image.size;
    waiting = std::move(image);
}

unsigned Texture::handle() {
    if (!waiting.pixels.empty()) upload();
    return number;
}

void Texture::makeHandle() {
    if (!number) glGenTextures(1, &number);
    glBindTexture(GL_TEXTURE_2D, number);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
}

void Texture::upload() {
    makeHandle();
    const Image image = std::exchange(waiting, Image());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.size.x, image.size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 prepared(image).data());
    if (!shrinksSmoothly) return;
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

}  // namespace engine
