#pragma once

#include <SDL.h>
#include <stdexcept>

#include "engine/base/Device.h"
#include "engine/draw/Image.h"
#include "engine/scene/Runtime.h"

namespace engine {

// A runtime whose pictures are drawn without a display, onto a small screen. Pictures are read between
// frames.
class OffScreen {
  public:
    explicit OffScreen(glm::ivec2 size = {64, 64}) {
        device().screenSize = size;
        static const bool made = makeContext();
        if (!made) throw std::runtime_error(SDL_GetError());
    }
    ~OffScreen() { device().screenSize = {1280, 720}; }

    Runtime runtime;

  private:
    // Never closed: graphics drivers leave memory behind, which the sanitizer would count as ours.
    static bool makeContext() {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_Window* window = SDL_CreateWindow("test", 0, 0, 1024, 1024, SDL_WINDOW_OPENGL);
        return window && SDL_GL_CreateContext(window);
    }
};

}  // namespace engine
