/*
 * Verifies recorded battles one at a time, each awaited before the next, since they share
 * BattleDataCache. Test checks the single record set on the component once the run has its tables.
 * Each page that the run delivers is worked through to its end, and only then is the next one
 * asked for.
 */
#include "game/battle/core/replay/RBattleCheckMode.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/battle/core/replay/ReplayCheck.h"
#include "game/foundation/ClientConfig.h"

void RBattleCheckMode::created() {
    if (!instance) instance = this;
    ClientConfig::PreCheckFile();
    run.onTablesReady = {this, &RBattleCheckMode::Test};
    run.onPage = [this] { start(Button_GoVerifyReplayData()); };
}

void RBattleCheckMode::Test() {
    const auto record = std::make_shared<BattleLog>();
    const engine::JsonResult read = engine::readJson(BattleReplayRawData + BattleReplayRawData2, *record);
    if (read.failed()) engine::logError("The record can't be read: " + read.message);
    if (!read.hasValue()) return;
    if (!ReferenceBattleLog.empty()) record->battleLog = ReferenceBattleLog;
    start(verify(record));
}

engine::Routine<> RBattleCheckMode::verify(std::shared_ptr<BattleLog> record) {
    const RBattleSystem::ReplayVerdict verdict = co_await RBattleSystem::CheckReplay(record, this);
    // Adds one entry per differing cast, so three differing places list the record three times. A
    // skipped battle has a count of 0 and adds none.
    for (int i = 0; i < verdict.differingCasts; i++) run.SaveFailedReplay(*record);
}

engine::Routine<> RBattleCheckMode::Button_GoVerifyReplayData() {
    while (run.HasRecord()) {
        co_await verify(run.TakeRecord());
        run.LogProgress();
    }
    CronJob_AutoBattleReplay();
}
