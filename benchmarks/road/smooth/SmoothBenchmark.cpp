// What a player sees move, with drawing on and in processes that have never drawn anything: the longest frame
// by the main thread's own processor time. LOG=1 names it.
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <span>
#include <sys/mman.h>
#include <sys/wait.h>

#include "benchmarks/road/smooth/DriverTime.h"
#include "engine/base/Device.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/RenewableTexture.h"
#include "engine/scene/PlayerInput.h"
#include "game/battle/client/BattleController.h"
#include "game/battle/client/playback/BattlePlayer.h"
#include "game/foundation/ClientConfig.h"
#include "game/lobby/LobbyMode.h"
#include "game/story/EventMode.h"
#include "tests/road/gacha/Drawing.h"
#include "tests/stage/Fighting.h"
#include "tests/stage/ServerProcess.h"

namespace {

// The least milliseconds that each frame has taken in any of the processes, in memory that they share.
struct FrameTimes {
    static constexpr size_t most = 20'000;

    static std::span<double> all() {
        static void* const shared =
            mmap(nullptr, most * sizeof(double), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        return {static_cast<double*>(shared), most};
    }
    static void forget() { std::ranges::fill(all(), 0); }
    static double longest() {
        const auto longest = std::ranges::max_element(all());
        if (std::getenv("LOG")) fmt::print(stderr, "the longest is frame {}\n", longest - all().begin());
        return *longest;
    }
    static void note(size_t frame, double milliseconds) {
        double& least = all()[std::min(frame, most - 1)];
        least = least == 0 ? milliseconds : std::min(least, milliseconds);
    }
};

// A player whose frames are watched from when drawing begins.
class Watched : public Visit {
  public:
    explicit Watched(const server::HeadStart& player) : Visit({.draws = true, .dataFolder = {}}) {
        engine::pauseDrawing(true);
        startInHub(player);
        engine::RenewableTexture::letComeLate(true);
    }

    void beginDrawing() {
        engine::pauseDrawing(false);
        step(30);
    }
    void watch(int count = 1) {
        for (int i = 0; i < count; ++i) {
            const double start = ownTime();
            step();
            FrameTimes::note(frames++, ownTime() - start);
        }
    }
    void tapMiddle() {
        const glm::vec2 middle = glm::vec2(engine::device().screenSize) / 2.f;
        engine::input().touchBegins(middle);
        watch();
        engine::input().touchEnds(middle);
        watch(2);
    }

  private:
    static double ownTime() { return threadMilliseconds() - driverMilliseconds(); }

    size_t frames = 0;
};

void firstFight() {
    constexpr int ticks = 40 * 60;
    Watched game(Visit::veteran());
    game.beginDrawing();
    ClientConfig::Set("battle_autoMode", true);
    const RBattleSystem::Client::BattlePlayer* player = practiseInCrowd(game, 5, 100'000'000).GetPlayer();
    while (player->CurrentTimeStamp() < ticks) game.watch();
}

void story() {
    Watched game(Visit::regular());
    game.beginDrawing();
    bool isOver = false;
    LobbyMode::instance()->stories.TriggerEvent("event_lanternPlay", "", [&] { isOver = true; });
    while (!isOver) {
        game.watch(15);
        for (const char* answer : {"Choices/List/Rows/000000", "StoryBox/Window/Foot/Yes"})
            if (game.canPress(answer)) game.press(answer);
        game.tapMiddle();
    }
}

void tenDraw() {
    Watched game({.things = {{10000, 90'000}}});
    game.beginDrawing();
    Drawing::enterPier(game);
    Drawing::pull(game, "Ten");
    while (!game.canPress(Drawing::resultButton)) {
        game.watch(15);
        game.tapMiddle();
    }
}

void changingHub() {
    Watched game(Visit::regular());
    game.beginDrawing();
    for (int i = 0; i < 8; ++i) {
        LobbyMode::instance()->display.RefreshLobbyCard(2);
        game.watch(60);
    }
}

// Twice, as every frame comes out the same: whatever else the machine does rarely hits one both times.
void LongestFrame(benchmark::State& state, void (*play)()) {
    FrameTimes::forget();
    for (auto _ : state) {
        const ServerProcess server;
        const pid_t process = fork();
        if (process == 0) {
            play();
            _exit(0);
        }
        int status = 0;
        waitpid(process, &status, 0);
        if (status != 0) state.SkipWithError("it ended early");
    }
    state.counters["ms"] = FrameTimes::longest();
}
// Limit: milliseconds of the longest frame in a first fight of five against five = LongestFrame/fight[ms] < 8
BENCHMARK_CAPTURE(LongestFrame, fight, firstFight)->Iterations(2)->Unit(benchmark::kMillisecond);
// Limit: the same in a story = LongestFrame/story[ms] < 8
BENCHMARK_CAPTURE(LongestFrame, story, story)->Iterations(2)->Unit(benchmark::kMillisecond);
// Limit: the same in the reveals of a ten-draw = LongestFrame/tenDraw[ms] < 8
BENCHMARK_CAPTURE(LongestFrame, tenDraw, tenDraw)->Iterations(2)->Unit(benchmark::kMillisecond);
// Limit: the same in the hub while its character changes = LongestFrame/hub[ms] < 8
BENCHMARK_CAPTURE(LongestFrame, hub, changingHub)->Iterations(2)->Unit(benchmark::kMillisecond);

}  // namespace
