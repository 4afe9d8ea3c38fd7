#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Handler.h"
#include "engine/scene/Routine.h"
#include "game/battle/core/BattleLog.h"
#include "game/battle/core/replay/ReplayCheckHooks.h"

// What the replay checkers of both kinds of battle do alike: they get the tables from the server as the title
// does, ask for its records page by page, report those that came out differently and end the program.
class ReplayCheckRun : public engine::Referable {
  public:
    std::string checkProblem;  // a note for the next failure
    std::vector<ReplayCheckFailed> CheckFailedList;

    engine::Handler<> onTablesReady;
    engine::Handler<> onPage;  // which may be empty

    void Start();
    void CronJob_AutoBattleReplay();  // asks for the next page; behind the last one the run ends

    bool HasRecord() const { return battleLogsIndex < std::ssize(battleLogs); }
    std::shared_ptr<BattleLog> TakeRecord() { return battleLogs.at(battleLogsIndex++); }
    void LogProgress() const;
    void SaveFailedReplay(const BattleLog& record);
    std::string GetSpendTime() const;

  private:
    using Reply = ReplayCheckHooks::Reply;

    engine::Routine<> EnterTitle();
    void DownloadClientInfoCB(const Reply& response);
    engine::Routine<> DownloadMasterData(std::string fileAddress);
    void CronJob_AutoBattleReplayCB(const Reply& response);
    void report();
    void CronJob_SaveProblemReplayCB(const Reply& response);
    // Reaches the run only while it exists.
    ReplayCheckHooks::Answer answerTo(void (ReplayCheckRun::*handler)(const Reply&));

    engine::DateTime StartTime;
    std::vector<std::shared_ptr<BattleLog>> battleLogs;  // the present page
    int battleLogsIndex = 0;                             // the next of them
    int TotalBattleLogsCount = 0;
    int hasCompletedQueryCount = 0;
    int conditionKey = 0;
};
