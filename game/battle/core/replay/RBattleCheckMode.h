#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/scene/Component.h"
#include "game/battle/core/BattleLog.h"
#include "game/battle/core/replay/ReplayCheckHooks.h"

// The replay checker as a scene of its own, which the game never enters. It gets the tables from the server
// as the title does and verifies the record that the scene gives it. CronJob_AutoBattleReplay then verifies
// all of the server's records, page by page, reports those that came out differently and ends the program.
class RBattleCheckMode : public engine::Component {
  public:
    static inline engine::Ref<RBattleCheckMode> instance;

    std::string BattleReplayRawData, BattleReplayRawData2;  // the two halves of one record's JSON
    std::string ReferenceBattleLog;  // compressed; if given, it stands in for that record's own log

    std::string checkProblem;  // a note for every failure
    std::vector<ReplayCheckFailed> CheckFailedList;

    void created() override;
    void enabled() override;

    void Test();
    void CronJob_AutoBattleReplay();
    std::string GetSpendTime() const;

  private:
    using Reply = ReplayCheckHooks::Reply;

    engine::Routine<> EnterTitle();
    void DownloadClientInfoCB(const Reply& response);
    engine::Routine<> DownloadMasterData(std::string fileAddress);

    engine::Routine<> verify(std::shared_ptr<BattleLog> record);
    void SaveFailedReplay(const BattleLog& record);

    void CronJob_AutoBattleReplayCB(const Reply& response);
    engine::Routine<> Button_GoVerifyReplayData();
    void report();
    void CronJob_SaveProblemReplayCB(const Reply& response);

    // Reaches the checker only while it exists.
    ReplayCheckHooks::Answer answerTo(void (RBattleCheckMode::*handler)(const Reply&));

    engine::DateTime StartTime;
    std::vector<std::shared_ptr<BattleLog>> battleLogs;  // the present page
    int battleLogsIndex = 0;                             // the next of them
    int TotalBattleLogsCount = 0;
    int hasCompletedQueryCount = 0;
    int conditionKey = 0;

    FIELDS(RBattleCheckMode, Component, BattleReplayRawData, BattleReplayRawData2, ReferenceBattleLog)
    ACTIONS(Test, CronJob_AutoBattleReplay)
};
