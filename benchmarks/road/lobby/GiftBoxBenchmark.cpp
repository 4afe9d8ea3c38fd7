// Filling the gift box, with rows that have to be made first.
#include <benchmark/benchmark.h>

#include "game/lobby/LobbyMode.h"
#include "game/lobby/gifts/UIGiftPanel.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

void FillGiftBox(benchmark::State& state) {
    const ServerProcess server;
    Visit game;
    game.startInHub();
    for (auto _ : state) {
        state.PauseTiming();
        // Drops the panel of the previous pass, so that no finished rows are reused.
        LobbyMode::instance()->ReleaseUI("ui/panels", "GiftPanel");
        auto* box = LobbyMode::instance()->OpenUI("ui/panels", "GiftPanel", true)->get<UIGiftPanel>();
        game.settle();
        ClientData::Shared<Gift> gifts;
        for (int i = 0; i < state.range(0); ++i) {
            // Copies the player's first gift, which must exist, and leaves the original unchanged.
            // Each copy is one tick later than the one before.
            gifts.push_back(std::make_shared<Gift>(*ClientData::instance().giftList.front()));
            gifts.back()->ticks += i;
        }
        state.ResumeTiming();
        // The handle stays true while the routine runs, so the time covers all frames until the
        // list is full, not just the call that starts it.
        const engine::RoutineHandle filling = box->start(box->RefreshList(gifts));
        while (filling) game.step();
    }
}
// Limit: filling a box of 200 gifts = FillGiftBox/200 < 30 ms
BENCHMARK(FillGiftBox)->Arg(200)->Unit(benchmark::kMillisecond)->Iterations(10);

}  // namespace
