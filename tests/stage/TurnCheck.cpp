/*
 * Fights recorded turn-based battles again, in two ways. RerunTurnRecord() puts a battle scene on
 * the present stage and steps it until it has destroyed itself, gathering the text log as it
 * grows. CheckTurnRecords() builds its own stage and runs the checker's scene, whose hooks hand
 * out the records one by one and collect a problem for each.
 */
#include "tests/stage/TurnCheck.h"

#include "engine/assets/Resources.h"
#include "engine/assets/Scenery.h"
#include "engine/base/Json.h"
#include "engine/scene/Runtime.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/battle/core/replay/ReplayLog.h"
#include "game/battle/legacy/checker/ReplayCheckMode.h"
#include "game/masterdata/archive/PublishedSite.h"
#include "tests/stage/GameStage.h"

std::string RerunTurnRecord(const BattleLog& record, const std::string& scene) {
    engine::Runtime& runtime = engine::Runtime::current();
    runtime.scenes().setList({"2_Lobby"}, [](const std::string&) {});
    BattleDataCache::Start(
        {.battleMode = BATTLE_MODE::REPLAY, .replayRawData = std::make_shared<BattleLog>(record)});
    const engine::Ref<engine::Object> battle = engine::findAsset<engine::Template>(scene)->copy();
    battle->setActive(true);

    std::string log;  // the way out clears the cache's
    while (battle) {
        // Takes over just the new tail: with 100 letters here and 130 in the cache, 30 are added.
        // A cleared cache is shorter, so the gathered log stays.
        if (BattleDataCache::battleLog.size() > log.size())
            log.append(BattleDataCache::battleLog, log.size());
        runtime.step(1);
    }
    return log;
}

std::vector<std::string> CheckTurnRecords(const std::vector<BattleLog>& records) {
    GameStage stage;
    stage.loadWorld();  // for the bundles, which the checker doesn't fetch
    engine::useScenes(SampleWorldFolder() / "scenes/turn-check");

    // Each page holds one record, so what has failed since the last query is that record.
    std::vector<std::string> problems;
    size_t failed = 0;
    const ReplayCheckHooks before = replayCheckHooks;
    replayCheckHooks.QueryBattleReplay = [&](const std::string&, int done, int, const auto& answer) {
        const std::vector<ReplayCheckFailed>& failures = ReplayCheckMode::Run().CheckFailedList;
        // The query for the next page is the sign that the last record is done; the first query,
        // with 0 done, has nothing to report.
        if (done > 0) problems.push_back(failures.size() > failed ? failures.back().Problem : "");
        failed = failures.size();
        ReplayLog page;
        // With two records, 0 and 1 done give records 0 and 1 with the counts 1 and 2; 2 done
        // gives -1 and no record.
        page.hasCompletedCount = done < std::ssize(records) ? done + 1 : -1;
        if (!page.IsBeyondLast()) page.BattleLogs = {std::make_shared<BattleLog>(records[done])};
        answer(engine::writeJson(page));
    };
    replayCheckHooks.SaveProblemReplay = [](const auto&, int, const std::string&, const auto& answer) {
        answer("{}");
    };

    stage.openScene("2_Lobby");
    constexpr double secondsForEach = 3600;
    // An hour of the stage's time for each record and one more, so two records get 10800 seconds.
    stage.waitUntil([] { return engine::Runtime::current().isQuitting(); },
                    secondsForEach * (records.size() + 1));
    // The hooks refer to local variables, so they mustn't outlive this call.
    replayCheckHooks = before;
    // If time runs out after the first of three records, the other two read "not checked".
    problems.resize(records.size(), "not checked");
    return problems;
}
