#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>

#include "game/gacha/rates/UIGachaInfoPanel.h"
#include "game/lobby/LobbyMode.h"
#include "game/userdata/ClientData.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/stage/ServerProcess.h"

namespace {

// With rows that have to be made first.
void ShowRates(benchmark::State& state) {
    const ServerProcess server;
    Visit game;
    game.startInHub();
    const auto gacha = std::make_shared<GachaInfo>();
    for (int i = 0; i < state.range(0); ++i)
        ClientData::instance().gachaRateList.push_back(
            {.id = 21001 + i % 8, .amount = 1, .probability = 0.002});
    LobbyMode::instance()->OpenUIByConfig<UIGachaInfoPanel>("2_lobby_gachaRate")->Setup(gacha);
    game.step(6);  // loads the icons
    for (auto _ : state) {
        state.PauseTiming();
        LobbyMode::instance()->ReleaseUI("ui/gacha", "Rates");
        auto* rates = LobbyMode::instance()->OpenUIByConfig<UIGachaInfoPanel>("2_lobby_gachaRate");
        game.step();
        state.ResumeTiming();
        rates->Setup(gacha);
        game.step(6);
        if (std::ssize(game.get("Normal/Rows").children()) < state.range(0))
            state.SkipWithError("rows are missing");
    }
}
// Limit: rates with 500 rows against 50 = ShowRates/500 : ShowRates/50 < 12
BENCHMARK(ShowRates)->Arg(50)->Arg(500)->Unit(benchmark::kMillisecond)->Iterations(10);

size_t objectsInAllScenes() {
    size_t count = 0;
    for (engine::Object* top : engine::topObjects())
        top->visitBelow(true, [&](engine::Object&) { return ++count == 0; });
    return count;
}

// The middle one of five draws from the given one on: a single one is too short to go by.
double secondsOfDraw(std::vector<double> seconds, size_t from) {
    const auto first = seconds.begin() + static_cast<ptrdiff_t>(from);
    std::nth_element(first, first + 2, first + 5);
    return first[2];
}

// The server's dice are set before each draw, so that all bring the same.
void FiftyTenDraws(benchmark::State& state) {
    ServerProcess server;
    Visit game;
    game.startInHub({.things = {{10000, 90'000}}});
    Drawing::enterPier(game);
    std::vector<double> seconds;
    std::vector<size_t> objects;
    for (auto _ : state) {
        server.order({.seed = 7});
        const std::clock_t start = std::clock();
        Drawing::pull(game, "Ten");
        game.await("the result", [&] {
            for (const char* button : {"Front/Skip", "Voice/Tap", "Picture/Tap", "Buttons/Skip"})
                if (game.canPress(button)) game.press(button);
            return game.canPress(Drawing::resultButton);
        });
        game.wait(0.3);
        game.tap(Drawing::resultButton);
        game.awaitButton("Pulls/Ten");
        seconds.push_back(static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
        objects.push_back(objectsInAllScenes());
    }
    state.counters["ratio"] = secondsOfDraw(seconds, 45) / secondsOfDraw(seconds, 1);
    state.counters["moreObjects"] = static_cast<double>(objects.back()) - static_cast<double>(objects[1]);
}
// Limit: the fiftieth ten-draw against the second = FiftyTenDraws[ratio] < 1.2
// Limit: objects that the fiftieth leaves beyond the second = FiftyTenDraws[moreObjects] < 1
BENCHMARK(FiftyTenDraws)->Unit(benchmark::kMillisecond)->Iterations(50);

}  // namespace
