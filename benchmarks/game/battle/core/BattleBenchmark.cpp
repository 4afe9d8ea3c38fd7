#include <benchmark/benchmark.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "game/battle/core/BattleFile.h"
#include "game/battle/core/BattleSystemVer2.h"
#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"
#include "tests/game/battle/core/BattleStage.h"

// Two waves of a mixed battle, computed at once. The limit is 0.5 ms.
static void playSkirmish(benchmark::State& state) {
    engine::setLogHandler([](engine::LogKind, std::string_view) {});
    BattleStage stage;
    const auto file =
        RBattleSystem::BattleFile::Read(*engine::readText("tests/game/battle/core/battles/skirmish.json"));
    const RBattleSystem::Data::BattleData battle = file.ToBattleData();
    RBattleSystem::BattleSystemVer2 system(stage.host);
    system.SetEnemyAutoUseUltimateSkill(file.autoEnemy);
    for (auto _ : state) {
        BuffManager::GetInstance().Reset();
        BattleFormula::InitRandomSeed(file.randomSeed);
        system.Initialize(battle);
        system.GenerateBattleLog();
    }
}
BENCHMARK(playSkirmish)->Unit(benchmark::kMicrosecond);
