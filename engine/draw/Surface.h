#pragma once

#include <SDL_surface.h>
#include <climits>
#include <memory>
#include <string_view>

#include "engine/draw/Image.h"

namespace engine {

struct SurfaceCloser {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};

// A picture as it comes from its file, without a copy: four bytes for each pixel, row by row from the top and
// without gaps. All of these may be called on any thread.
using Surface = std::unique_ptr<SDL_Surface, SurfaceCloser>;

// None, with a warning in the log, if the bytes are no such picture.
Surface readSurface(std::string_view bytes, int longestSide = INT_MAX);  // PNG, JPEG or SVG
Surface drawSvg(std::string_view text, float pixelsPerUnit);

Surface emptySurface();  // a single pixel that isn't seen

// Turns pixels, in their place, into what OpenGL gets: the bottom row first, colours multiplied by alpha, so
// that edges stay clean when pictures are scaled.
void makePaintable(Pixel* pixels, glm::ivec2 size);
void makePaintable(SDL_Surface& surface);

}  // namespace engine
