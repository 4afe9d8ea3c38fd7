/*
 * Helpers that work on the current OpenGL context, the bound texture and the bound frame buffer.
 */
#include "engine/draw/Graphics.h"

#include <GLES3/gl3.h>
#include <SDL_video.h>
#include <algorithm>

namespace engine {

bool canDraw() {
    return SDL_GL_GetCurrentContext() != nullptr;
}

void addSmallerPictures() {
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

// OpenGL counts rows from the bottom, and colours are drawn multiplied by alpha.
Image readPixels(glm::ivec2 size) {
    Image flipped(size);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, flipped.pixels.data());
    Image image(size);
    for (int y = 0; y < size.y; ++y) std::copy_n(&flipped.at(0, size.y - 1 - y), size.x, &image.at(0, y));
    for (Pixel& pixel : image.pixels) {
        // Alpha 0 would divide by zero, and 255 changes nothing. Otherwise the colour is divided
        // by alpha, rounded: 64 at alpha 128 becomes (16320 + 64) / 128 = 128.
        if (pixel.a == 0 || pixel.a == 255) continue;
        for (int part = 0; part < 3; ++part)
            pixel[part] = static_cast<uint8_t>(std::min(255, (pixel[part] * 255 + pixel.a / 2) / pixel.a));
    }
    return image;
}

}  // namespace engine
