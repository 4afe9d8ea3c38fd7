// A start with everything up to date, its frames stepped as fast as they go, so that waits and fades take no
// time. Of each scene one frame is drawn, so the time for making its pictures is counted.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <fstream>
#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/draw/Drawing.h"
#include "engine/draw/Image.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

void lookAt(Visit& game) {
    engine::pauseDrawing(false);
    game.step();
    benchmark::DoNotOptimize(engine::captureScreen());  // waits for the driver
    engine::pauseDrawing(true);
}

void toStartButton(Visit& game) {
    engine::pauseDrawing(true);
    game.startAtLogo();
    game.wait(2);
    lookAt(game);
    game.reachStartButton();
    lookAt(game);
}

void toLobby(Visit& game) {
    toStartButton(game);
    game.logIn();
    game.awaitScene("1_Download_Avatar");
    lookAt(game);
    game.reachLobby();
    game.settle();
    lookAt(game);
}

// In a process of its own, which has never drawn or loaded anything.
void inNewProcess(const std::function<void()>& work) {
    const pid_t process = fork();
    if (process == 0) {
        work();
        _exit(0);
    }
    waitpid(process, nullptr, 0);
}

// The game itself, which ends at the unknown argument: the time until its first line runs.
void launchProgram() {
    close(STDERR_FILENO);
    execl((DefaultSite().parent_path() / "game").c_str(), "game", "--", nullptr);
}

void Time(benchmark::State& state, void (*walk)(Visit&)) {
    ServerProcess server;
    server.order({.headStart = Visit::veteran()});
    const TemporaryFolder device;
    const auto play = [&](void (*steps)(Visit&)) {
        inNewProcess(launchProgram);
        inNewProcess([&] {
            Visit game({.draws = true, .dataFolder = device.path});
            steps(game);
            _exit(0);
        });
    };
    play(toLobby);
    for (auto _ : state) play(walk);
}

double residentMegabytes() {
    size_t allPages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> allPages >> residentPages;
    return static_cast<double>(residentPages * getpagesize()) / (1 << 20);
}

// Undrawn, no picture has pixels. Drawn without a graphics card, the pictures and the driver that works in
// the card's place are counted as well; the driver stays in the process, so the undrawn case comes first.
void MemoryInLobby(benchmark::State& state, bool draws) {
    malloc_trim(0);  // what the case before has freed
    ServerProcess server;
    server.order({.headStart = Visit::veteran()});
    for (auto _ : state) {
        Visit game({.draws = draws, .dataFolder = {}});
        // As a window would: the driver keeps what a frame is drawn from until it is finished.
        if (draws) engine::Runtime::current().at(engine::Stage::Present, glFinish);
        game.startAtLogo();
        game.walkToLobby();
        game.settle();
        state.counters["MB"] = residentMegabytes();
    }
}

// The starts come first, while this process is still fresh.
// Limit: from the launch to the start button = Time/toStartButton < 1 s
BENCHMARK_CAPTURE(Time, toStartButton, toStartButton)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Iterations(5);
// Limit: from the launch to the hub = Time/toLobby < 2 s
BENCHMARK_CAPTURE(Time, toLobby, toLobby)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);
BENCHMARK_CAPTURE(MemoryInLobby, undrawn, false)->Unit(benchmark::kMillisecond)->Iterations(1);
// Limit: megabytes in the hub, with software drawing = MemoryInLobby/drawn[MB] < 250
BENCHMARK_CAPTURE(MemoryInLobby, drawn, true)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
