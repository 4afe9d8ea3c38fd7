#pragma once

#include <glm/vec2.hpp>

#include "engine/draw/Image.h"

namespace engine {

// Whether there is a window or an off-screen context. Without one everything works but pixels.
bool canDraw();

// For a texture that is bound and complete: drawn smaller, it stays smooth.
void addSmallerPictures();

// The picture in the present frame buffer.
Image readPixels(glm::ivec2 size);

}  // namespace engine
