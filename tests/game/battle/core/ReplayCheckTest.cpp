/*
 * Fights small quests, packs them into records and checks whether CheckReplay comes to the same
 * battle again. fight() builds a battle from lineUp, runs it with the given commands and fills the
 * shared replayLog, then compresses both logs into a new record. check() runs the check as a
 * routine on the stage until a verdict arrives. withReplayLog() and forged() use whatever
 * replayLog holds at that moment, which is the latest fight plus later changes. The last test puts
 * the batch run on top and answers its requests through hooks.
 */
#include "game/battle/core/replay/ReplayCheck.h"

#include "game/battle/core/BattleFileRun.h"
#include "game/battle/core/BuildBattle.h"
#include "game/battle/core/replay/RBattleCheckMode.h"
#include "game/battle/core/replay/RecordedBattle.h"
#include "game/battle/core/replay/ReplayLog.h"
#include "game/foundation/GZip.h"
#include "tests/game/battle/core/BattleStage.h"
#include "tests/game/battle/core/SmallWorld.h"
#include "tests/game/foundation/DataFolder.h"

using namespace RBattleSystem;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using Record = std::shared_ptr<BattleLog>;
using Commands = std::vector<BattleFile::Command>;

// Carries the verdict out of the routine. The pointer has to stay valid until the check has
// finished.
engine::Routine<> keep(engine::Routine<ReplayVerdict> check, std::optional<ReplayVerdict>* verdict) {
    *verdict = co_await check;
}

BattleFile::Command order(int wave, int time, int actor) {
    return {wave, time, "AddUltimateSkill", {actor}};
}

BattleFile::Command arm(int wave, int time, int actor) {
    return {wave, time, "SwitchAutoImmediatelyUltimateSkill", {actor}};
}

struct Replays : SmallWorld {
    Replays() {
        // Quest 1 has two waves, quest 2 has a story and no points, and quest 3 has a single wave
        // with a limit of 140 ticks.
        loadWorld(R"([{"areaID":1,"questID":1,"level":1,"pointObject":[{"id":-1},{"id":-1},
                        {"_type":1,"id":23001},{"_type":1,"id":23001,"wave":1}]},
                      {"areaID":1,"questID":2,"story":"intro"},
                      {"areaID":1,"questID":3,"level":1,"maxTurn":140,"pointObject":[{"id":-1},{"id":-1},
                        {"_type":1,"id":23001}]}])");
        me->guildSkills = {4};
        give(*lineUp.player, "a", fighter);
        give(*lineUp.player, "b", archer);
        lineUp.team.member = {"a", "b"};
    }

    // Fights a quest tick by tick, as the game does, and writes it down.
    Record fight(const Commands& commands, int questID = 1) {
        const Data::BattleData data =
            BuildBattle(*BattleMapData::GetDataInfo(1, questID), lineUp, 0)->battleData;
        BattleFile battle;
        battle.randomSeed = 77;
        battle.timeLimit = data.timeLimit;
        battle.settings = data.settings;
        battle.autoEnemy = true;
        battle.commands = commands;
        battle.heroineUnit = data.heroineUnit->data;
        for (const auto& unit : data.units) battle.units.push_back(unit->data);
        // The quests above have one enemy in each wave, so taking the first of a group loses
        // nothing. A quest with more would need all of them copied.
        for (const auto& group : data.enemyGroups) battle.enemyGroups.push_back({group[0]->data});
        const BattleFileRun run(battle, stage.host, false);

        // replayLog has to be filled before withReplayLog writes it into the record at the end.
        replayLog.randomSeed = battle.randomSeed;
        replayLog.userInfo.SetUserInfo(*me);
        replayLog.rbattleUltLogs = UltimateSkillsOf(run.System().GetBattleLog());
        const auto record = std::make_shared<BattleLog>();
        record->UID = "u";
        record->areaID = 1;
        record->questID = questID;
        record->member = lineUp.team.member;
        record->card = lineUp.player->cards;
        record->battleLog = GZip::CompressString(run.LogText());
        return withReplayLog(*record);
    }

    // Works on a copy, so the record passed in keeps its own replay log.
    Record withReplayLog(BattleLog record) const {
        record.battleReplayLog = GZip::CompressString(engine::writeJson(replayLog));
        return std::make_shared<BattleLog>(record);
    }

    // A cast that never was, by a unit that isn't there.
    Record forged(const Record& record) {
        // The cast stays in replayLog, so a second call in the same test would add another.
        replayLog.rbattleUltLogs.push_back({2147483647, 0, 55});
        return withReplayLog(*record);
    }

    ReplayVerdict check(const Record& record) {
        std::optional<ReplayVerdict> verdict;
        stage.host.start(keep(CheckReplay(record, &stage.host), &verdict));
        for (int frame = 0; frame < 200 && !verdict; frame++) stage.runtime.step(1.0 / 60);
        // Throws if 200 frames bring no verdict, so a check that hangs fails the test instead of
        // blocking it.
        return verdict.value();
    }

    // In these tests an ordered cast has type 0, and casts that armed units and enemies make by
    // themselves have type 1.
    int castsOf(int actor, int type) const {
        return static_cast<int>(std::ranges::count_if(replayLog.rbattleUltLogs, [&](const auto& cast) {
            return cast.param == actor && cast.type == type;
        }));
    }

    // Declared before the stage, so the folder is there before the engine starts and goes after
    // it.
    DataFolder device;
    BattleStage stage;
    BattleReplayLog replayLog;
};

}  // namespace

TEST_F(Replays, ABattleWithoutCommandsIsVerifiedWithTheEnemiesCasts) {
    EXPECT_TRUE(check(fight({})).IsVerified());
    // Two members take the places 0 and 1, so 2 is the first enemy.
    EXPECT_GT(castsOf(2, 1), 0);
    EXPECT_THAT(log.lines, testing::IsSupersetOf({"True", "BattleSimulationByLog End"}));
}

TEST_F(Replays, OrderedAndArmedCastsComeInTheirWaves) {
    const Record record = fight({order(0, 130, 0), order(1, 60, 10000), arm(0, 0, 1), arm(1, 100, 1)});
    EXPECT_EQ(std::tuple(castsOf(0, 0), castsOf(10000, 0)), std::tuple(1, 1));
    EXPECT_GT(castsOf(1, 1), 1);
    EXPECT_TRUE(check(record).IsVerified());

    // The casts can still be compared without the battle log, but there is no log left to match,
    // so isSameLog is false.
    record->battleLog.clear();  // the ticks alone tell the waves
    const ReplayVerdict verdict = check(record);
    EXPECT_EQ(verdict.differingCasts, 0);
    EXPECT_FALSE(verdict.isSameLog);
}

// Whenever and in whichever wave the player taps, in a lull too.
TEST_F(Replays, NoMomentOfACommandIsMistaken) {
    // Seven moments from 100 to 178 in two waves make 14 fights. Each also arms unit 0 at that
    // moment, and the heroine early in the first wave.
    for (int time = 100; time < 180; time += 13)
        for (int wave : {0, 1})
            EXPECT_TRUE(
                check(fight({order(wave, time, 1), arm(wave, time, 0), arm(0, 9, 10000)})).IsVerified())
                << time << " of wave " << wave;
}

// A cast that is ordered for the tick at which time runs out ends the battle in place of that.
TEST_F(Replays, TheLastTickOfAllIsNotMistaken) {
    // Counts the fights whose log lacks the entry for running out of time. At least one has to, or
    // the times around the limit of 140 would miss the case that this test is for.
    int withoutTimeUp = 0;
    for (int time = 138; time < 143; time++) {
        const Record record = fight({order(0, time, 0)}, 3);
        withoutTimeUp +=
            GZip::DecompressString(record->battleLog)->find("\"actType\":24") == std::string::npos;
        EXPECT_TRUE(check(record).IsVerified()) << time;
    }
    EXPECT_GT(withoutTimeUp, 0);
}

TEST_F(Replays, ARecordWithoutCastsAndLogIsComparedByItsSeed) {
    const Record record = fight({order(0, 130, 0)});
    replayLog.rbattleUltLogs.clear();
    record->battleLog.clear();
    // fight() uses seed 77. With casts and log gone, the seed is what is left to compare, so 78
    // fails.
    record->randomSeed = 77;
    EXPECT_TRUE(check(withReplayLog(*record)).IsVerified());
    record->randomSeed = 78;
    EXPECT_FALSE(check(withReplayLog(*record)).IsVerified());
}

TEST_F(Replays, ChangedRecordsAreFoundOut) {
    const Record record = fight({order(0, 130, 0)});
    EXPECT_EQ(check(forged(record)).differingCasts, 1);
    // The refight has no cast to set against the forged one, so its side of the message says null.
    EXPECT_THAT(log.lines,
                Contains("originLog:{\"time\":2147483647,\"type\":0,\"param\":55}\n checkLog:null"));

    // The record carries the cards that the battle is rebuilt from, so another level gives another
    // log.
    record->card[0]->SetLevel(9);
    EXPECT_FALSE(check(record).isSameLog);
}

TEST_F(Replays, WhatCannotBeBuiltIsSkipped) {
    const Record sound = fight({});
    const std::map<std::string, void (*)(BattleLog&)> damages = {
        {"是PVP但卻沒有對手資料", [](BattleLog& record) { record.type = "playercpu"; }},
        {"找不到地圖檔（area:1, quest:9）", [](BattleLog& record) { record.questID = 9; }},
        {"不是RP關卡但也沒有隊友", [](BattleLog& record) { record.card = {nullptr}; }},
        {"no readable replay log", [](BattleLog& record) { record.battleReplayLog = "@@"; }},
    };
    for (const auto& [reason, damage] : damages) {
        // Each damage is done to a fresh copy, so one reason can't hide the next.
        const auto record = std::make_shared<BattleLog>(*sound);
        damage(*record);
        const ReplayVerdict verdict = check(record);
        EXPECT_EQ(verdict.kind, ReplayVerdict::Kind::Skipped);
        EXPECT_FALSE(verdict.IsVerified());
        EXPECT_THAT(log.lines, Contains(HasSubstr(reason)));
    }
    // A quest with just a story has nothing to fight and counts as verified, unlike the skipped
    // records above.
    sound->questID = 2;
    EXPECT_TRUE(check(sound).IsVerified());
}

TEST_F(Replays, TheBatchRunAsksForAllPagesAndReportsUntilItIsHeard) {
    const Record sound = fight({});
    ReplayLog first, second, end;
    // The missing record counts towards the completed ones as well, which is why the next page is
    // asked for with 2.
    first.BattleLogs = {sound, nullptr};
    first.hasCompletedCount = 2;
    second.BattleLogs = {forged(sound)};
    second.hasCompletedCount = 3;
    end.conditionKey = -1;
    // The first answer is missing, so the same page is asked for again: 0, 0, then 2 and 3. The
    // conditionKey of -1 in the last one ends the run.
    const std::vector<ReplayCheckHooks::Reply> replies = {std::nullopt, engine::writeJson(first),
                                                          engine::writeJson(second), engine::writeJson(end)};
    std::vector<int> asked;
    std::vector<std::string> reports;
    replayCheckHooks.QueryBattleReplay = [&](const auto&, int completed, int, const auto& answer) {
        asked.push_back(completed);
        answer(replies.at(asked.size() - 1));
    };
    replayCheckHooks.SaveProblemReplay = [&](const auto& failures, int count, const auto&,
                                             const auto& answer) {
        reports.push_back(engine::compose("{0} of {1}", failures.at(0).Uid, count));
        // The first report gets no answer and is sent again unchanged, and the second is heard.
        answer(reports.size() == 1 ? ReplayCheckHooks::Reply() : "{}");
    };

    engine::Object* scene = engine::createObject("ReplayCheck");
    // The object stays inactive until the checker is disabled, so that it doesn't begin on its own
    // before the test calls it.
    scene->setActive(false);
    RBattleCheckMode* checker = scene->add<RBattleCheckMode>();
    checker->setEnabled(false);  // the tables are there already
    scene->setActive(true);
    checker->CronJob_AutoBattleReplay();
    for (int frame = 0; frame < 200 && !stage.runtime.isQuitting(); frame++) stage.runtime.step(1.0 / 60);
    // The hooks refer to local variables of this test, so they are emptied before those go.
    replayCheckHooks = {};

    EXPECT_TRUE(stage.runtime.isQuitting());
    EXPECT_THAT(asked, ElementsAre(0, 0, 2, 3));
    EXPECT_THAT(reports, ElementsAre("u of 3", "u of 3"));
    EXPECT_THAT(log.lines, Contains("1 / 3 Data have CheckProblem"));
}
