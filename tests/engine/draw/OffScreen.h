#pragma once

#include <SDL.h>
#include <stdexcept>

#include "engine/base/Device.h"
#include "engine/draw/Image.h"
#include "engine/scene/Runtime.h"

namespace engine {

// From now on this process draws, without a display, onto a surface of the size that the first call names.
// It is never closed: graphics drivers leave memory behind, which the sanitizer would count as ours.
inline void drawOffScreen(glm::ivec2 size) {
    if (SDL_GL_GetCurrentContext()) return;
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_Window* window = SDL_CreateWindow("test", 0, 0, size.x, size.y, SDL_WINDOW_OPENGL);
    if (!window || !SDL_GL_CreateContext(window)) throw std::runtime_error(SDL_GetError());
}

// A runtime whose pictures are drawn without a display, onto a small screen. Pictures are read between
// frames.
class OffScreen {
  public:
    explicit OffScreen(glm::ivec2 size = {64, 64}) {
        device().screenSize = size;
        drawOffScreen({1280, 1280});
    }
    ~OffScreen() { device().screenSize = {1280, 720}; }

    Runtime runtime;
};

}  // namespace engine
