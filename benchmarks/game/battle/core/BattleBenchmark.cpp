#include <benchmark/benchmark.h>
#include <cstdlib>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "game/battle/core/BattleFile.h"
#include "game/battle/core/BattleSystemVer2.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"
#include "tests/game/battle/core/BattleStage.h"

namespace {
int64_t allocations = 0;
}

void* operator new(size_t size) {
    allocations++;
    return std::malloc(size);
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

// A battle computed at once by a new simulation. The limit for the skirmish, two waves of a mixed battle, is
// 0.5 ms. Only the units and what the log keeps are allocated: the stalemate shows it, which hardly allocates
// more for lasting longer.
static void play(benchmark::State& state, const std::string& name, int timesAsLong) {
    engine::setLogHandler([](engine::LogKind, std::string_view) {});
    BattleStage stage;
    const auto file = RBattleSystem::BattleFile::Read(
        engine::readText("tests/game/battle/core/battles/" + name + ".json").value());
    RBattleSystem::Data::BattleData battle = file.ToBattleData();
    battle.timeLimit *= timesAsLong;
    allocations = 0;
    for (auto _ : state) {
        BuffManager::GetInstance().Reset();
        BattleFormula::InitRandomSeed(file.randomSeed);
        RBattleSystem::BattleSystemVer2 system(stage.host);
        system.Initialize(battle);
        system.SetEnemyAutoUseUltimateSkill(file.autoEnemy);
        system.GenerateBattleLog();
    }
    state.counters["allocations"] = {static_cast<double>(allocations), benchmark::Counter::kAvgIterations};
}
// Limit: a battle of two waves = play/skirmish < 0.5 ms
BENCHMARK_CAPTURE(play, skirmish, "skirmish", 1)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, stalemate, "stalemate", 1)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, tenfoldStalemate, "stalemate", 10)->Unit(benchmark::kMicrosecond);
