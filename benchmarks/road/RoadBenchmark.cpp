// A start with everything up to date, its frames stepped as fast as they go, so that waits and fades take no
// time.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

void measure(benchmark::State& state, void (Visit::*walk)()) {
    const ServerProcess server;
    const TemporaryFolder device;
    const auto play = [&](void (Visit::*steps)()) {
        Visit game({.dataFolder = device.path});
        game.startAtLogo();
        (game.*steps)();
    };
    play(&Visit::walkToLobby);
    for (auto _ : state) play(walk);
}

// To stay below 1 s.
void ToStartButton(benchmark::State& state) {
    measure(state, &Visit::reachStartButton);
}

// To stay below 2 s.
void ToLobby(benchmark::State& state) {
    measure(state, &Visit::walkToLobby);
}

// The most that this process has held, with every frame drawn. To stay below 200 MB; without a graphics card
// that includes the driver that draws in its place.
void MemoryInLobby(benchmark::State& state) {
    const ServerProcess server;
    for (auto _ : state) {
        Visit game({.draws = true, .dataFolder = {}});
        game.startAtLogo();
        game.walkToLobby();
        game.wait(1);
    }
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    state.counters["MB"] = usage.ru_maxrss / 1024.0;
}

BENCHMARK(ToStartButton)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
BENCHMARK(ToLobby)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
BENCHMARK(MemoryInLobby)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
