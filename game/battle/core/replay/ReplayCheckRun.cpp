/*
 * Drives a replay check from the start of the program to its end. Start runs EnterTitle, whose
 * last call is answered by DownloadClientInfoCB, which starts DownloadMasterData; that raises
 * onTablesReady. From then on the owner asks for pages with CronJob_AutoBattleReplay, gets each
 * through onPage and takes its records, until the page behind the last one leads to the report and
 * the program quits. Routines wait over several frames, while the server's replies come back
 * through answerTo.
 */
#include "game/battle/core/replay/ReplayCheckRun.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Runtime.h"
#include "game/battle/core/replay/ReplayLog.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/SystemConfig.h"
#include "game/masterdata/MasterDataManager.h"
#include "game/masterdata/archive/LocalDatabase.h"

using engine::compose;
using engine::logInfo;
using engine::Routine;
using engine::Runtime;

namespace {

constexpr double betweenSteps = 0.5;  // seconds
constexpr auto serverHasNoTables = "MasterData 下載失敗 (伺服器維修中?!)";

void giveUp(const char* reason) {
    logInfo(reason);
    Runtime::current().quit();
}

// Only the exact text "true" counts; a missing setting means that the tables are downloaded.
bool usesLocalTables() {
    const std::string* setting = SystemConfig::instance().global().get("isLocalStaticData");
    return setting && *setting == "true";
}

}  // namespace

void ReplayCheckRun::Start() {
    // GetSpendTime measures from here, so the time reported includes the loading of the tables.
    StartTime = Runtime::current().clock().now();
    CoRoutineHub::GetInstance()->start(EnterTitle());
}

ReplayCheckHooks::Answer ReplayCheckRun::answerTo(void (ReplayCheckRun::*handler)(const Reply&)) {
    return [self = engine::Ref<ReplayCheckRun>(this), handler](const Reply& response) {
        if (self) (self.get()->*handler)(response);
    };
}

Routine<> ReplayCheckRun::EnterTitle() {
    logInfo("資料初始化");
    replayCheckHooks.ResetClientData();
    co_await engine::nextFrame();
    // The callback and the wait share ownership of the flag, so it lives as long as either needs
    // it. A callback that comes at once, as from the default hook, works too, since the flag is
    // set before the wait first looks.
    const auto isFound = std::make_shared<bool>();
    replayCheckHooks.FindServer([isFound] { *isFound = true; });
    co_await engine::until([isFound] { return *isFound; });
    co_await SystemConfig::LoadConfigFromURL();
    SystemConfig::Reset();
    co_await engine::seconds(betweenSteps);
    logInfo("開始下載MasterData");
    replayCheckHooks.DownloadClientInfo(answerTo(&ReplayCheckRun::DownloadClientInfoCB));
}

void ReplayCheckRun::DownloadClientInfoCB(const Reply& response) {
    // An empty reply is treated like a failed call.
    if (!response || response->empty()) return giveUp("MasterData 下載失敗");
    const std::optional<std::string> fileAddress = replayCheckHooks.StoreClientInfo(*response);
    if (!fileAddress) return giveUp(serverHasNoTables);
    CoRoutineHub::GetInstance()->start(DownloadMasterData(*fileAddress));
}

// The address is taken by value because the routine goes on after its caller, and the caller's
// string, are gone. The path is appended as it stands, so the address has to end with a slash.
Routine<> ReplayCheckRun::DownloadMasterData(std::string fileAddress) {
    if (!usesLocalTables()) {
        CoRoutineHub::GetInstance()->start(
            LocalDatabase::_InitialDownload(fileAddress + "table/clientData.zip"));
        co_await engine::until(LocalDatabase::IsInitialFinish);
        // Being finished doesn't mean success; only the local cache tells whether there are tables
        // to set up.
        if (!LocalDatabase::HasLocalCache) co_return giveUp(serverHasNoTables);
    }
    logInfo("MasterData 下載完成");
    co_await engine::seconds(betweenSteps);
    logInfo("MasterData 解壓縮中");
    co_await MasterDataManager::Setup();
    co_await engine::seconds(betweenSteps);
    replayCheckHooks.GetServerTime();
    co_await engine::seconds(betweenSteps);
    logInfo("MasterData 準備完畢");
    // Must precede onTablesReady, whose handler may already start checks that add failures.
    CheckFailedList.clear();
    onTablesReady();
}

void ReplayCheckRun::SaveFailedReplay(const BattleLog& record) {
    // Filled by position, so the order has to match the fields of ReplayCheckFailed. The empty
    // text is UpdateAt.
    CheckFailedList.push_back(
        {record.UID, record.type, record.areaID, record.questID, "", record.randomSeed, checkProblem});
}

void ReplayCheckRun::CronJob_AutoBattleReplay() {
    // Both numbers are 0 for the first page and afterwards repeat what the previous page gave.
    replayCheckHooks.QueryBattleReplay("replay", hasCompletedQueryCount, conditionKey,
                                       answerTo(&ReplayCheckRun::CronJob_AutoBattleReplayCB));
}

void ReplayCheckRun::CronJob_AutoBattleReplayCB(const Reply& response) {
    ReplayLog page;
    if (!response || !engine::readJson(*response, page).hasValue()) {
        engine::logWarning("QueryBattleReplay API Failed, retry...");
        // The two numbers change only after a page has been read, so this asks for the same page
        // again.
        return CronJob_AutoBattleReplay();
    }
    // A -1 in either number ends the run, and records on such a page are not taken.
    if (page.IsBeyondLast()) {
        logInfo("驗證完畢!");
        logInfo(compose("{0} / {1} Data have CheckProblem", static_cast<int>(CheckFailedList.size()),
                        TotalBattleLogsCount));
        return report();
    }
    logInfo(compose("尚未完成資料獲取：當前資料量 {0}", hasCompletedQueryCount));
    hasCompletedQueryCount = page.hasCompletedCount;
    conditionKey = page.conditionKey;
    battleLogs = std::move(page.BattleLogs);
    const int count = static_cast<int>(battleLogs.size());
    TotalBattleLogsCount += count;
    logInfo(compose("查詢到 {0} 筆資料", count));
    // The page, the total and the index must all be in place before onPage, whose handler may take
    // records at once.
    battleLogsIndex = 0;
    onPage();
}

void ReplayCheckRun::LogProgress() const {
    // Records taken so far are the total less the rest of this page: with pages of 100 and 50 and
    // 10 taken from the second, 40 are left and the line reads 110 / 150.
    const int left = static_cast<int>(battleLogs.size()) - battleLogsIndex;
    logInfo(compose("當前處理資料數：{0} / {1}", TotalBattleLogsCount - left, TotalBattleLogsCount));
}

void ReplayCheckRun::report() {
    replayCheckHooks.SaveProblemReplay(CheckFailedList, TotalBattleLogsCount, GetSpendTime(),
                                       answerTo(&ReplayCheckRun::CronJob_SaveProblemReplayCB));
}

void ReplayCheckRun::CronJob_SaveProblemReplayCB(const Reply& response) {
    // Any reply ends the program, whatever it says; only a failed call sends the report again.
    if (response) return Runtime::current().quit();
    engine::logWarning("SaveProblemReplay API Failed, retry...");
    report();
}

std::string ReplayCheckRun::GetSpendTime() const {
    const engine::TimeSpan spent = Runtime::current().clock().now() - StartTime;
    return compose("{0}小時{1}分{2}秒", spent.hours(), spent.minutes(), spent.seconds());
}
