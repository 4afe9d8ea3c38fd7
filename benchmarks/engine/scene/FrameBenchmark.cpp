// What a frame costs for things that have nothing to do in it. Goals: under 20 µs for 10,000 idle components,
// under 1 ms for 10,000 waiting routines.
#include <benchmark/benchmark.h>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace engine {
namespace {

constexpr int COUNT = 10'000;

class Idle : public Component {
  public:
    void enabled() override { ++times; }
    int times = 0;
    Ref<Idle> neighbour;
    FIELDS(Idle, Component, times, neighbour)
};

void runFrames(benchmark::State& state, Runtime& runtime) {
    runtime.step(0.001);
    for (auto _ : state) runtime.step(0.001);
}

void idleComponents(benchmark::State& state) {
    Runtime runtime;
    for (int i = 0; i < COUNT; ++i) createObject("idle")->add<Idle>();
    runFrames(state, runtime);
}
// Limit: a frame with 10,000 idle components = idleComponents < 20 us
BENCHMARK(idleComponents)->Unit(benchmark::kMicrosecond);

Routine<> waitLong() {
    co_await seconds(1e9);
}
Routine<> waitForever() {
    co_await until([] { return false; });
}

void waitingRoutines(benchmark::State& state, Routine<> (*routine)()) {
    Runtime runtime;
    Idle* host = createObject("host")->add<Idle>();
    for (int i = 0; i < COUNT; ++i) host->start(routine());
    runFrames(state, runtime);
}
// Limit: 10,000 routines that wait for a time = waitingRoutines/seconds < 1 ms
// Limit: 10,000 routines that wait for a condition = waitingRoutines/condition < 1 ms
BENCHMARK_CAPTURE(waitingRoutines, seconds, &waitLong)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(waitingRoutines, condition, &waitForever)->Unit(benchmark::kMicrosecond);

void copyTemplate(benchmark::State& state) {
    Runtime runtime;
    Object* original = createTemplate("panel");
    for (int i = 0; i < 300; ++i) {
        Object* parent = i % 10 ? original->childList().back() : original;
        Idle* idle = createObject("row", parent)->add<Idle>();
        idle->neighbour = idle;
    }
    for (auto _ : state) {
        copyObject(original)->destroy();
        state.PauseTiming();
        runtime.step(0.001);
        state.ResumeTiming();
    }
}
// Limit: a copy of 300 objects = copyTemplate < 0.5 ms
BENCHMARK(copyTemplate)->Unit(benchmark::kMicrosecond);

void destroySiblings(benchmark::State& state) {
    Runtime runtime;
    Object* parent = createObject("parent");
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < COUNT; ++i) createObject("child", parent);
        state.ResumeTiming();
        for (Object* child : parent->children()) child->destroy();
        state.PauseTiming();
        runtime.step(0.001);
        state.ResumeTiming();
    }
}
// Limit: destroying 10,000 siblings one by one = destroySiblings < 4 ms
BENCHMARK(destroySiblings)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
