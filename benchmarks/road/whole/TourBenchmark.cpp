// Every stop of the hub's tour, for a player with 1,000 cards and 2,000 pieces. LOG=1 names the
// screens with their figures.
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <fstream>
#include <malloc.h>

#include "engine/draw/Drawing.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/HubTour.h"
#include "tests/stage/ServerProcess.h"

namespace {

constexpr double megabyte = 1 << 20;

// Waiting for the server doesn't count.
double workedMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

double residentMegabytes() {
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / megabyte;
}

struct Collector {
    explicit Collector(bool draws = false) : game({.draws = draws, .dataFolder = {}}) {
        game.startInHub(Visit::regular());
        ClientData& data = ClientData::instance();
        const size_t kinds = data.myCards.size();
        for (size_t i = kinds; i < 1000; ++i) {
            data.myCards.push_back(std::make_shared<Card>(*data.myCards[i % kinds]));
            data.myCards.back()->assetID = "card" + std::to_string(i);
        }
        for (size_t i = data.myAssets.size(); i < 2000; ++i) {
            const auto piece = std::make_shared<Asset>();
            piece->assetID = "piece" + std::to_string(i);
            piece->id = 40001 + i % 4;
            piece->rare = 1 + i % 5;
            data.myAssets[piece->assetID] = piece;
        }
    }

    // Returns the longest frame; those of the press itself count as one.
    double open(const char* stop) {
        constexpr int openingFrames = 60;
        way.goBefore(stop);
        game.settle();
        double longest = timeOf([&] { way.press(); });
        for (int i = 0; i < openingFrames; ++i) longest = std::max(longest, timeOf([&] { game.step(); }));
        game.settle();
        return longest;
    }

    static double timeOf(const std::function<void()>& work) {
        const double start = workedMilliseconds();
        work();
        return workedMilliseconds() - start;
    }

    // The largest figure that `measure` gives on any screen; it is told the longest frame of the opening.
    double tour(const std::function<double(double)>& measure = std::identity()) {
        double largest = 0;
        for (const char* stop : tourStops) {
            const double figure = measure(open(stop));
            if (std::getenv("LOG")) fmt::print(stderr, "TOUR {} {:.2f}\n", stop, figure);
            largest = std::max(largest, figure);
            way.goHome();
        }
        return largest;
    }

    ServerProcess server;
    Visit game;
    HubTour way{game};
};

void TourFrames(benchmark::State& state) {
    constexpr int idleFrames = 100;
    Collector player;
    for (auto _ : state) {
        state.counters["first"] = player.tour();
        state.counters["second"] = player.tour();
        state.counters["idle"] = player.tour(
            [&](double) { return Collector::timeOf([&] { player.game.step(idleFrames); }) / idleFrames; });
    }
}
// Limit: milliseconds of the longest frame when a screen first opens = TourFrames[first] < 16
// Limit: milliseconds of the longest frame when it opens again = TourFrames[second] < 16
// Limit: milliseconds of an idle frame on any screen = TourFrames[idle] < 1
BENCHMARK(TourFrames)->Iterations(1);

void TenTours(benchmark::State& state) {
    const auto objects = [] { return static_cast<double>(engine::findAll<engine::Component>(true).size()); };
    const auto heap = [] { return static_cast<double>(mallinfo2().uordblks) / megabyte; };
    Collector player;
    for (auto _ : state) {
        for (int i = 0; i < 2; ++i) player.tour();
        const double objectsBefore = objects(), heapBefore = heap();
        for (int i = 2; i < 10; ++i) player.tour();
        state.counters["components"] = objects() - objectsBefore;
        state.counters["megabytes"] = heap() - heapBefore;
    }
}
// Limit: components that ten tours leave more than two = TenTours[components] <= 0
// Limit: megabytes that ten tours take more than two = TenTours[megabytes] < 5
BENCHMARK(TenTours)->Iterations(1);

void DrawnTour(benchmark::State& state) {
    Collector player(true);
    engine::pauseDrawing(true);
    for (auto _ : state) {
        state.counters["calls"] = player.tour([&](double) {
            engine::pauseDrawing(false);
            player.game.step();
            const int calls = engine::drawCalls();
            engine::pauseDrawing(true);
            return calls;
        });
        state.counters["megabytes"] = residentMegabytes();
    }
}
// Limit: draw calls of any screen = DrawnTour[calls] <= 60
// Limit: megabytes of the program with software drawing = DrawnTour[megabytes] < 400
BENCHMARK(DrawnTour)->Iterations(1);

}  // namespace
