// The turn-based battle without a screen: five of the sample world's guards against five.
#include <benchmark/benchmark.h>
#include <chrono>
#include <limits>

#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/scripts/LuaBattleController.h"
#include "game/foundation/GZip.h"
#include "tests/stage/GameStage.h"
#include "tests/stage/TurnCheck.h"

namespace {

constexpr auto emptyScreen = "turnbattle/EmptyScene";

// The arena's places of both sides take the cards of the record's team. It is a retreat after ten turns.
BattleLog tenTurns() {
    constexpr int guard = 21001, attack = 60101;
    BattleLog record;
    record.areaID = 90400;
    record.questID = 1;
    BattleReplayLog log;
    log.commands.resize(10);
    for (int i = 0; i < 10; i++) {
        const std::string assetID = record.member.emplace_back(std::to_string(i));
        record.card.push_back(std::make_shared<Card>(assetID, guard, 1, 0, 0));
        for (auto& turn : log.commands) turn[assetID] = {attack, -1};
    }
    record.battleReplayLog = GZip::CompressString(engine::writeJson(log));
    return record;
}

// The fastest, which nothing else on the machine has disturbed.
double secondsOfRerun(const BattleLog& record, int count) {
    double fastest = std::numeric_limits<double>::max();
    for (int i = 0; i < count; i++) {
        const auto start = std::chrono::steady_clock::now();
        RerunTurnRecord(record, emptyScreen);
        fastest = std::min(fastest,
                           std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    return fastest;
}

void TenTurns(benchmark::State& state) {
    GameStage stage;
    stage.loadWorld();
    const BattleLog record = tenTurns();
    if (RerunTurnRecord(record, emptyScreen).find("t0p11;") == std::string::npos)
        state.SkipWithError("it ends early");
    for (auto _ : state) benchmark::DoNotOptimize(RerunTurnRecord(record, emptyScreen));
}
// Limit: a battle of ten turns fought again = TenTurns < 25 ms
BENCHMARK(TenTurns)->Unit(benchmark::kMillisecond);

void TwoHundredReruns(benchmark::State& state) {
    GameStage stage;
    stage.loadWorld();
    const BattleLog record = tenTurns();
    for (auto _ : state) {
        const double first = secondsOfRerun(record, 20);
        secondsOfRerun(record, 160);
        state.counters["growth"] = secondsOfRerun(record, 20) / first;
    }
}
// Limit: the last of 200 reruns against the first = TwoHundredReruns[growth] < 1.2
BENCHMARK(TwoHundredReruns)->Iterations(1)->Unit(benchmark::kMillisecond);

void ScriptCall(benchmark::State& state) {
    GameStage stage;
    stage.loadWorld();
    BattleDataCache::Start(
        {.battleMode = BATTLE_MODE::REPLAY, .replayRawData = std::make_shared<BattleLog>(tenTurns())});
    engine::findAsset<engine::Template>(emptyScreen)->copy()->setActive(true);
    stage.step();
    LuaBattleController& host = *TurnBaseBattleController::Instance->LuaBattleController;
    host.Setup("return #members, sages.ChooseLestestHP(0)");
    if (host.Call(1, 0).skill != 10) state.SkipWithError("there are not ten units");
    for (auto _ : state) benchmark::DoNotOptimize(host.Call(1, 0));
    BattleDataCache::ClearSetting();
}
// Limit: a script's call with ten units = ScriptCall < 0.3 ms
BENCHMARK(ScriptCall)->Unit(benchmark::kMicrosecond);

}  // namespace
