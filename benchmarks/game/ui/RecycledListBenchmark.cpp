// Scrolling a recycled list by a third of a line each frame. Goal: 100,000 entries cost the same as 100.
#include <benchmark/benchmark.h>
#include <numeric>

#include "engine/scene/Runtime.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UIRoot.h"
#include "game/ui/lists/UIRecycleGrid.h"

namespace {

using namespace engine;

void scrollRecycledList(benchmark::State& state) {
    Runtime runtime;
    auto* view = createObject("List", createUIRoot()->object())->add<ScrollView>();
    view->panel()->clipSize = {600, 900};
    auto* grid = createObject("Grid", view->object())->add<UIRecycleGrid>();
    grid->cellHeight = 90;
    grid->asyncLoad = false;
    grid->itemTemplate = createObject("Row", grid->object());
    grid->itemTemplate->add<Widget>();
    grid->itemTemplate->add<UIRecycleObjectBase>();

    std::vector<int> entries(state.range());
    std::iota(entries.begin(), entries.end(), 0);
    grid->CreateScrollView(ToRecycleEntries(entries), CellClass::of<UIRecycleObjectBase>(), nullptr);

    // At a third of a line each frame, a new line is due every third frame, so the average
    // includes the cost of reusing rows.
    float way = 30;
    for (auto _ : state) {
        const float next = view->object()->localPosition().y + way;
        // Turns round before the move that would leave the range from 0 to scrollLength, so the
        // list can be scrolled for as many passes as the benchmark asks for. At 0 on the way back,
        // next is -30 and the view moves by 30 instead.
        if (next < 0 || next > grid->scrollLength()) way = -way;
        view->moveRelative({0, way});
        runtime.step(0.016);
    }
}
// Limit: scrolling 100,000 entries against 100 = scrollRecycledList/100000 : scrollRecycledList/100 < 1.2
BENCHMARK(scrollRecycledList)->Arg(100)->Arg(100'000)->Unit(benchmark::kMicrosecond);

}  // namespace
