// A start with everything up to date, its frames stepped as fast as they go, so that waits and fades take no
// time.
#include <benchmark/benchmark.h>
#include <fstream>
#include <unistd.h>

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

double residentMegabytes() {
    size_t allPages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> allPages >> residentPages;
    return static_cast<double>(residentPages * getpagesize()) / (1 << 20);
}

// To stay below 200 MB. Undrawn, all pictures wait in the program's own memory and are counted. Drawn without
// a graphics card, the driver that works in its place is counted as well; it stays in the process, so it
// comes last.
void MemoryInLobby(benchmark::State& state, bool draws) {
    const ServerProcess server;
    for (auto _ : state) {
        Visit game({.draws = draws, .dataFolder = {}});
        game.startAtLogo();
        game.walkToLobby();
        game.wait(1);
        state.counters["MB"] = residentMegabytes();
    }
}

BENCHMARK_CAPTURE(MemoryInLobby, undrawn, false)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(ToStartButton)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
BENCHMARK(ToLobby)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
BENCHMARK_CAPTURE(MemoryInLobby, drawn, true)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
