/*
 * Holds pixels in memory until handle() is called, then uploads them once; a new image from
 * setImage() waits in the same way for the next call.
 */
#include "engine/draw/Texture.h"

#include <GLES3/gl3.h>
#include <utility>

#include "engine/draw/Graphics.h"
#include "engine/draw/Surface.h"

namespace engine {

std::shared_ptr<Texture> Texture::fromBytes(std::string_view bytes) {
    auto image = readImage(bytes);
    return image ? std::make_shared<Texture>(std::move(*image)) : nullptr;
}

Texture::~Texture() {
    forget();
}

void Texture::forget() {
    // OpenGL may only be called while drawing is possible; the number is dropped in either case.
    if (number && canDraw()) glDeleteTextures(1, &number);
    number = 0;
}

void Texture::setImage(Image image) {
    pixelSize = image.size;
    waiting = std::move(image);
}

unsigned Texture::handle() {
    // Empties `waiting`, so later calls upload nothing and the memory is released afterwards.
    if (!waiting.pixels.empty()) upload(std::exchange(waiting, Image()));
    return number;
}

void Texture::makeHandle() {
    // A replaced picture keeps its number.
    if (!number) glGenTextures(1, &number);
    glBindTexture(GL_TEXTURE_2D, number);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
}

void Texture::upload(Image image) {
    makeHandle();
    makePaintable(image.pixels.data(), image.size);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, image.size.x, image.size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 image.pixels.data());
    if (shrinksSmoothly) addSmallerPictures();
}

}  // namespace engine
