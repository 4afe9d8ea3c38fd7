#include <benchmark/benchmark.h>

#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UIRoot.h"
#include "game/ui/screens/UIViewFlow.h"

using namespace engine;

namespace {

// 300 widgets in 10 panels
UIViewFlow* makeScreen(Object* root) {
    Object* screen = createObject("Screen", root);
    screen->setActive(false);
    for (int depth = 0; depth < 10; ++depth) {
        Object* part = createObject("Part", screen);
        part->add<Panel>()->depth = depth;
        for (int i = 0; i < 30; ++i) createObject("Widget", part)->add<Sprite>()->setSpriteName("button");
    }
    return screen->add<UIViewFlow>();
}

// Two screens take turns: one that returns to the place it had is not lifted. The frame that lays it out and
// makes its meshes counts too.
void OpenAndCloseACachedScreenOverTenOthers(benchmark::State& state) {
    Runtime runtime;
    Object* root = createUIRoot()->object();
    for (int i = 0; i < 10; ++i) makeScreen(root)->object()->setActive(true);
    std::pair turns{makeScreen(root), makeScreen(root)};
    for (auto _ : state) {
        turns.first->object()->setActive(true);
        runtime.step(0.016);
        turns.first->Close();
        std::swap(turns.first, turns.second);
    }
}
// Limit: opening a cached screen = OpenAndCloseACachedScreenOverTenOthers < 2 ms
BENCHMARK(OpenAndCloseACachedScreenOverTenOthers)->Unit(benchmark::kMillisecond);

}  // namespace
