// A panel with 2,000 sprites in two kinds of paint, of which one moves. Goal: at most 200 µs a frame.
#include "engine/widgets/Panel.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <dlfcn.h>

#include "engine/draw/Atlas.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"
#include "tests/engine/draw/OffScreen.h"

namespace {

bool isDriverIdle = false;

}  // namespace

// Without a graphics card the driver draws on this thread, which would be most of what is measured.
extern "C" void glDrawElements(GLenum mode, GLsizei count, GLenum type, const void* indices) {
    static const auto drawIndeed =
        reinterpret_cast<decltype(&glDrawElements)>(dlsym(RTLD_NEXT, "glDrawElements"));
    if (!isDriverIdle) drawIndeed(mode, count, type, indices);
}

namespace engine {
namespace {

AssetPtr<Atlas> atlasOfOne() {
    auto atlas = std::make_shared<Atlas>();
    atlas->texture = std::make_shared<Texture>(Image({8, 8}, Pixel(255)));
    atlas->frames["star"].size = {8, 8};
    return atlas;
}

void onePanel(benchmark::State& state, bool moves) {
    constexpr int columns = 40, count = 2000;
    OffScreen screen({64, 114});
    Object* root = createUIRoot()->object();
    const AssetPtr<Atlas> atlases[] = {atlasOfOne(), atlasOfOne()};
    for (int i = 0; i < count; ++i) {
        auto* sprite = createObject("Sprite", root)->add<Sprite>();
        sprite->setAtlas(atlases[i % 2]);
        sprite->setSpriteName("star");
        sprite->setSize({14, 14});
        sprite->object()->setLocalPosition({i % columns * 15 - 300, i / columns * 22 - 540, 0});
    }
    Object* moving = root->childList()[count / 2];
    const glm::vec3 start = moving->localPosition();
    screen.runtime.step(0.016);
    isDriverIdle = true;
    int frame = 0;
    for (auto _ : state) {
        if (moves) moving->setLocalPosition(start + glm::vec3(++frame % 8, 0, 0));
        screen.runtime.step(0.016);
    }
    isDriverIdle = false;
}
// Limit: a panel of 2,000 widgets of which one moves = onePanel/oneMoves < 200 us
BENCHMARK_CAPTURE(onePanel, rests, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(onePanel, oneMoves, true)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
