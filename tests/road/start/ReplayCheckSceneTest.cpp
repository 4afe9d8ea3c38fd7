/*
 * Runs the scene that replays a recorded battle and checks it, against a real server process. The
 * fixture opens the scene first, which provides the checker's instance; a test then either hands
 * it a record and waits for the verdict, or makes the server refuse and waits for the program to
 * quit.
 */
#include <gmock/gmock.h>

#include "engine/base/Json.h"
#include "game/battle/core/BattleReplayLog.h"
#include "game/battle/core/replay/RBattleCheckMode.h"
#include "game/foundation/GZip.h"
#include "tests/stage/GameStage.h"
#include "tests/stage/ServerProcess.h"

namespace {

struct ReplayCheckScene : testing::Test {
    ReplayCheckScene() { stage.openScene("ReplayCheck"); }

    ServerProcess server;
    GameStage stage;
};

}  // namespace

TEST_F(ReplayCheckScene, GetsTheTablesAndVerifiesItsRecord) {
    BattleReplayLog replayLog;
    replayLog.rbattleUltLogs = {{.time = 1, .type = 0, .param = 0}};  // long before the first MP
    BattleLog record;
    record.areaID = 90000;
    record.questID = 1;
    record.member = {"a"};
    record.card = {std::make_shared<Card>("a", 21001, 1, 0, 0)};
    record.battleReplayLog = GZip::CompressString(engine::writeJson(replayLog));
    RBattleCheckMode& checker = *RBattleCheckMode::instance;
    // The record arrives in two pieces that must join up without gap or overlap: characters 0 to
    // 19 here, everything from 20 on in the second field.
    checker.BattleReplayRawData = engine::writeJson(record).substr(0, 20);
    checker.BattleReplayRawData2 = engine::writeJson(record).substr(20);

    // The record is meant to fail its check, so an entry in this list proves that the replay
    // really ran.
    ASSERT_TRUE(stage.waitUntil([&] { return !checker.run.CheckFailedList.empty(); }));
    EXPECT_EQ(checker.run.CheckFailedList[0].AreaID, 90000);
}

TEST_F(ReplayCheckScene, EndsTheProgramWhenTheServerRefuses) {
    server.play({.at = "GetClientInfo", .kind = ServerProcess::Fault::Kind::Refusal, .number = -1});
    EXPECT_TRUE(stage.waitUntil([] { return engine::Runtime::current().isQuitting(); }));
}
