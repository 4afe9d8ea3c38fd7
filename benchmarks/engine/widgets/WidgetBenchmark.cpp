// 2,000 visible sprites in 20 panels, 50 of them moving. Goals: at most 2 ms of this thread's time and 40
// draw calls a frame, and less time than SDL's own renderer takes for them. The screen is tiny, because
// without a graphics card its pixels would be all that is measured.
#include <benchmark/benchmark.h>

#include "engine/draw/Drawing.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"
#include "tests/engine/draw/OffScreen.h"

namespace engine {
namespace {

constexpr int PANELS = 20, PER_PANEL = 100, COUNT = PANELS * PER_PANEL;
constexpr int MOVING_EVERY = COUNT / 50;
constexpr int SIDE = 14;
constexpr float SHRUNK = 0.1f;
constexpr glm::ivec2 SCREEN{64, 114};

// In the design's units, from its middle.
glm::vec2 placeOf(int sprite, int frame) {
    const int sway = sprite % MOVING_EVERY == 0 ? frame % 8 : 0;
    return {sprite % 40 * 15 - 300 + sway, sprite / 40 * 22 - 540};
}

void widgets(benchmark::State& state) {
    OffScreen screen(SCREEN);
    Object* root = createUIRoot()->object();
    std::vector<Object*> sprites;
    for (int i = 0; i < COUNT; ++i) {
        if (i % PER_PANEL == 0) createObject("Panel", root)->add<Panel>()->depth = i;
        auto* sprite = createObject("Sprite", root->childList().back())->add<Sprite>();
        sprite->setSpriteName("star");
        sprite->setSize({SIDE, SIDE});
        sprite->object()->setLocalPosition({placeOf(i, 0), 0});
        sprites.push_back(sprite->object());
    }
    screen.runtime.step(0.016);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < COUNT; i += MOVING_EVERY) sprites[i]->setLocalPosition({placeOf(i, frame), 0});
        screen.runtime.step(0.016);
        SDL_GL_SwapWindow(SDL_GL_GetCurrentWindow());
    }
    state.counters["draw calls"] = drawCalls();
}
// Limit: a frame of 2,000 widgets = widgets < 2 ms
// Limit: their draw calls = widgets[draw calls] < 41
// Limit: widgets against SDL's renderer = widgets : sdlRenderer < 1
BENCHMARK(widgets)->Unit(benchmark::kMillisecond);

// Comes last: the renderer takes over the current context.
void sdlRenderer(benchmark::State& state) {
    drawOffScreen(SCREEN);
    SDL_Window* window = SDL_CreateWindow("peer", 0, 0, SCREEN.x, SCREEN.y, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    if (!renderer) return state.SkipWithError(SDL_GetError());
    SDL_Texture* star = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 96, 96);
    SDL_SetTextureBlendMode(star, SDL_BLENDMODE_BLEND);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        SDL_RenderClear(renderer);
        for (int i = 0; i < COUNT; ++i) {
            const glm::vec2 at = placeOf(i, frame) * SHRUNK + glm::vec2(SCREEN) / 2.0f;
            const SDL_FRect place{at.x, at.y, SIDE * SHRUNK, SIDE * SHRUNK};
            SDL_RenderCopyF(renderer, star, nullptr, &place);
        }
        SDL_RenderPresent(renderer);
    }
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
}
BENCHMARK(sdlRenderer)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
