/*
 * Measures fights played through the real client against a server process: the time of a frame,
 * whether frames slow down as a fight goes on, the draw calls of a frame, and the memory that a
 * series of battles leaves behind. The first three share one fight that goes on without an end,
 * stepped by hand through the current runtime. The last enters real battles one after another.
 */
#include <benchmark/benchmark.h>
#include <chrono>
#include <malloc.h>

#include "engine/draw/Drawing.h"
#include "engine/scene/Runtime.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/foundation/ClientConfig.h"
#include "game/lobby/LobbyMode.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

constexpr int TICKS_OF_TEN_SECONDS = 600;

// Five against five with heroine and ultimates, in which nobody falls.
struct EndlessFight {
    // Auto mode is set before the fight begins, so that it plays on without input.
    explicit EndlessFight(StageOptions options = {}) : game(options) {
        game.startInHub(Visit::veteran());
        ClientConfig::Set("battle_autoMode", true);
        player = practiseInCrowd(game, 5, 100'000'000).GetPlayer();
    }

    // Microseconds of a frame, on average.
    double playUntil(int tick) {
        // The tick must lie ahead of the current one, since the average divides by the frames
        // stepped.
        const auto begin = std::chrono::steady_clock::now();
        int frames = 0;
        for (; player->CurrentTimeStamp() < tick; frames++) engine::Runtime::current().step(1 / 60.0);
        return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - begin).count() /
               frames;
    }

    // Declared before the game, so the server starts first and outlives it.
    ServerProcess server;
    Visit game;
    RBattleSystem::Client::BattlePlayer* player = nullptr;
};

void FightFrame(benchmark::State& state) {
    EndlessFight fight;
    for (auto _ : state) engine::Runtime::current().step(1 / 60.0);
}
// Limit: a frame of five against five, without drawing = FightFrame < 0.5 ms
BENCHMARK(FightFrame)->Iterations(5000)->Unit(benchmark::kMicrosecond);

void LongFight(benchmark::State& state) {
    EndlessFight fight;
    for (auto _ : state) {
        const double first = fight.playUntil(TICKS_OF_TEN_SECONDS);
        // Plays on to tick 4800 unmeasured; the next call then averages ticks 4800 to 5400 alone.
        fight.playUntil(8 * TICKS_OF_TEN_SECONDS);
        state.counters["slowdown"] = fight.playUntil(9 * TICKS_OF_TEN_SECONDS) / first;
    }
}
// Limit: the last ten seconds of a fight of 90 against its first ten = LongFight[slowdown] < 1.2
BENCHMARK(LongFight)->Iterations(1)->Unit(benchmark::kMillisecond);

void DrawnFight(benchmark::State& state) {
    EndlessFight fight({.draws = true, .dataFolder = {}});
    int most = 0;
    for (auto _ : state) {
        // Skips two thirds of a second undrawn between samples, so that 90 drawn frames cover
        // about a minute of the fight.
        engine::pauseDrawing(true);
        for (int frame = 0; frame < 20; frame++) engine::Runtime::current().step(1 / 30.0);
        engine::pauseDrawing(false);
        engine::Runtime::current().step(1 / 60.0);
        most = std::max(most, engine::drawCalls());
    }
    state.counters["calls"] = most;
}
// Limit: draw calls of a fight's fullest frame = DrawnFight[calls] < 61
BENCHMARK(DrawnFight)->Iterations(90)->Unit(benchmark::kMillisecond);

// Counts bytes in use, in the heap and in mapped blocks. Freed memory that the allocator keeps is
// left out, so it does not pass for growth.
double heldMegabytes() {
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

void SeriesOfBattles(benchmark::State& state) {
    ServerProcess server;
    Visit game;
    game.startInHub(Visit::veteran());
    ClientConfig::Set("battle_autoMode", true);
    for (auto _ : state) {
        // One battle more than the loop fights, so that the twentieth is followed by another just
        // like the second.
        enterSeries(game, 21);
        double afterSecond = 0;
        for (int fought = 1; fought <= 20; fought++) {
            const engine::Ref<RBattleSystem::Client::BattleController> battle = &awaitBattle(game);
            fightToResult(game);
            // The reference turns false once this battle is gone; without the wait, the next round
            // could pick up the old one.
            game.await("the next battle", [&] { return !battle; });
            // What the first two battles load for good belongs to the baseline.
            if (fought == 2) afterSecond = heldMegabytes();
        }
        state.counters["megabytes"] = heldMegabytes() - afterSecond;
    }
}
// Limit: megabytes more after 20 battles of a series than after 2 = SeriesOfBattles[megabytes] < 5
BENCHMARK(SeriesOfBattles)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
