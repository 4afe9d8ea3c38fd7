#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/battle/core/BattleLog.h"
#include "game/battle/core/replay/ReplayCheckRun.h"

// The replay checker as a scene of its own, which the game never enters. It gets the tables from the server
// as the title does and verifies the record that the scene gives it. CronJob_AutoBattleReplay then verifies
// all of the server's records, page by page, reports those that came out differently and ends the program.
class RBattleCheckMode : public engine::Component {
  public:
    static inline engine::Ref<RBattleCheckMode> instance;

    std::string BattleReplayRawData, BattleReplayRawData2;  // the two halves of one record's JSON
    std::string ReferenceBattleLog;  // compressed; if given, it stands in for that record's own log

    ReplayCheckRun run;

    void created() override;
    void enabled() override { run.Start(); }

    void Test();
    void CronJob_AutoBattleReplay() { run.CronJob_AutoBattleReplay(); }

  private:
    engine::Routine<> verify(std::shared_ptr<BattleLog> record);
    engine::Routine<> Button_GoVerifyReplayData();

    FIELDS(RBattleCheckMode, Component, BattleReplayRawData, BattleReplayRawData2, ReferenceBattleLog)
    ACTIONS(Test, CronJob_AutoBattleReplay)
};
