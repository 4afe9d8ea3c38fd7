/*
 * Replays turn-based records through scene changes, one battle for each time the component is
 * enabled. The first time starts the run and its downloads; later times log the progress and go on
 * to the next record. The run and the first-time flag therefore live in the runtime and not in the
 * component.
 */
#include "game/battle/legacy/checker/ReplayCheckMode.h"

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/foundation/ClientConfig.h"

namespace {

struct TurnCheck {
    ReplayCheckRun run;
    bool isFirstTime = true;

    static TurnCheck& current() { return engine::Runtime::current().part<TurnCheck>(); }
};

}  // namespace

ReplayCheckRun& ReplayCheckMode::Run() {
    return TurnCheck::current().run;
}

void ReplayCheckMode::SaveFailedReplay() {
    Run().SaveFailedReplay(BattleDataCache::replayRawData ? *BattleDataCache::replayRawData : BattleLog());
}

void ReplayCheckMode::created() {
    if (!instance) instance = this;
    if (TurnCheck::current().isFirstTime) ClientConfig::PreCheckFile();
}

void ReplayCheckMode::enabled() {
    ReplayCheckRun& run = Run();
    // Bound anew each time, since the run outlives this component and must call the present one.
    run.onTablesReady = {&run, &ReplayCheckRun::CronJob_AutoBattleReplay};
    run.onPage = {this, &ReplayCheckMode::Button_GoVerifyReplayData};
    // The flag is cleared before Start, so the next enabling goes on with the records.
    if (std::exchange(TurnCheck::current().isFirstTime, false)) return run.Start();
    NextBattle();
}

void ReplayCheckMode::NextBattle() {
    Run().LogProgress();
    Button_GoVerifyReplayData();
}

void ReplayCheckMode::Button_GoVerifyReplayData() {
    if (turnBaseBattleController) turnBaseBattleController->destroy();
    // The page is used up. The next one comes back here through onPage.
    if (!Run().HasRecord()) return Run().CronJob_AutoBattleReplay();
    BattleDataCache::Start({.battleMode = BATTLE_MODE::REPLAY, .replayRawData = Run().TakeRecord()});
    turnBaseBattleController = turnBaseBattleControllerPrefab->copy();
    turnBaseBattleController->setActive(true);
}
