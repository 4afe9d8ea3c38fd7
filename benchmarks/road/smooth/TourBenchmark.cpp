// Every stop of the hub's tour, for a player with 1,000 cards and 2,000 pieces. The screens are drawn while
// they open. LOG=1 names them with their figures.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <fstream>
#include <malloc.h>

#include "benchmarks/road/smooth/DriverTime.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/RenewableTexture.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/HubTour.h"
#include "tests/stage/ServerProcess.h"

namespace {

constexpr double megabyte = 1 << 20;

double residentMegabytes() {
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / megabyte;
}

struct Collector {
    explicit Collector(bool draws) : draws(draws), game({.draws = draws, .dataFolder = {}}) {
        engine::pauseDrawing(true);
        engine::RenewableTexture::letComeLate(true);
        engine::Runtime::current().at(engine::Stage::Input, [this] { noteFrame(); });
        engine::Runtime::current().at(engine::Stage::Present, glFinish);  // as showing it in a window would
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

    // Returns the milliseconds of the longest frame.
    double open(const char* stop) {
        constexpr int openingFrames = 60;
        way.goBefore(stop);
        game.settle();
        engine::pauseDrawing(!draws);
        game.step(2);
        longestFrame = 0;
        way.press();
        game.step(openingFrames);
        engine::pauseDrawing(true);
        const double longest = longestFrame;
        game.settle();
        return longest;
    }

    void noteFrame() {
        longestFrame = std::max(longestFrame, ownTime() - frameStart);
        frameStart = ownTime();
    }

    // The largest figure that `measure` gives on any screen; it is told the longest frame of the opening.
    double tour(const std::function<double(double)>& measure = std::identity()) {
        double largest = 0;
        for (const char* stop : tourStops) {
            if (std::getenv("ONLY") && stop != std::string(std::getenv("ONLY"))) continue;
            const double figure = measure(open(stop));
            if (std::getenv("LOG")) fmt::print(stderr, "TOUR {} {:.2f}\n", stop, figure);
            largest = std::max(largest, figure);
            way.goHome();
        }
        return largest;
    }

    int drawCalls() {
        engine::pauseDrawing(false);
        game.step();
        engine::pauseDrawing(true);
        return engine::drawCalls();
    }

    // Waiting for the server doesn't count.
    static double ownTime() { return threadMilliseconds() - driverMilliseconds(); }

    bool draws;
    double frameStart = 0, longestFrame = 0;
    ServerProcess server;
    Visit game;
    HubTour way{game};
};

void TourFrames(benchmark::State& state) {
    constexpr int idleFrames = 100;
    Collector player(true);
    for (auto _ : state) {
        int calls = 0;
        state.counters["first"] = player.tour([&](double longest) {
            calls = std::max(calls, player.drawCalls());
            return longest;
        });
        state.counters["calls"] = calls;
        state.counters["megabytes"] = residentMegabytes();
        state.counters["second"] = player.tour();
        player.draws = false;
        state.counters["idle"] = player.tour([&](double) {
            const double start = Collector::ownTime();
            player.game.step(idleFrames);
            return (Collector::ownTime() - start) / idleFrames;
        });
    }
}
// Limit: milliseconds of the longest frame when a screen first opens = TourFrames[first] < 16
// Limit: milliseconds of the longest frame when it opens again = TourFrames[second] < 16
// Limit: milliseconds of an idle frame on any screen = TourFrames[idle] < 1
// Limit: draw calls of any screen = TourFrames[calls] <= 60
// Limit: megabytes of the program with software drawing = TourFrames[megabytes] < 400
BENCHMARK(TourFrames)->Iterations(1);

void TenTours(benchmark::State& state) {
    const auto objects = [] { return static_cast<double>(engine::findAll<engine::Component>(true).size()); };
    const auto heap = [] { return static_cast<double>(mallinfo2().uordblks) / megabyte; };
    Collector player(false);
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

}  // namespace
