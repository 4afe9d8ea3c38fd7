/*
 * Runs a small battle lane and a stopwatch on a simulated runtime, so frames and seconds pass only
 * when a test steps them. The pawns are judged by their positions and the effects they spawn, the
 * stopwatch by the lines it logs.
 */
#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"
#include "game/debug/pawns/BattlePawn.h"
#include "game/debug/pawns/NewBattleTestMode.h"
#include "game/debug/tools/TestTimeSpan.h"
#include "tests/engine/base/LogRecorder.h"

namespace {

TEST(Pawns, WalkIntoRangeAndAttackAfterEachCoolDown) {
    engine::Runtime runtime;
    auto* lane = engine::createObject("Lane")->add<NewBattleTestMode>();
    auto* pawn = engine::createObject("Ally")->add<BattlePawn>();
    auto* target = engine::createObject("Enemy")->add<BattlePawn>();
    target->object()->setPosition({0, 0, 5});
    target->MoveSpeed = 0;
    pawn->IsAlly = true;
    pawn->Range = 2;
    pawn->CastVFX = {engine::createTemplate("Cast")};
    lane->Ally = {pawn};
    lane->Enemy = {target};

    std::vector<int> attacks;
    for (int frame = 1; frame <= 12; frame++) {
        runtime.step(0.25);
        // Each attack adds a cast effect as a child of the pawn, so a growing child count marks
        // the frame of an attack.
        if (pawn->object()->children().size() > attacks.size()) attacks.push_back(frame);
    }
    EXPECT_EQ(pawn->object()->position().z, 3);
    // The gaps of three frames at 0.25 seconds make 0.75 seconds between attacks. The pawn stops
    // at z 3, exactly its range of 2 from the target at 5.
    EXPECT_THAT(attacks, testing::ElementsAre(5, 8, 11));

    target->object()->setPosition({0, 0, 100});
    EXPECT_EQ(lane->GetNearestEnemy(), nullptr);
}

TEST(TestTimeSpan, TellsTheTimeSinceTheLastPoint) {
    engine::Runtime runtime;
    LogRecorder log;
    runtime.clock().setNow(engine::DateTime::of(2024, 3, 5, 14, 5, 9));
    // The start is static and could survive from earlier use; the first SetPoint must find none to
    // log its complaint.
    TestTimeSpan::info.reset();
    TestTimeSpan::SetPoint();
    TestTimeSpan::SetStart();
    runtime.step(1);
    TestTimeSpan::SetPoint();
    runtime.step(2.5);
    // Measured from the point before, not from the start: 2500 ms, although 3.5 seconds have
    // passed in all.
    TestTimeSpan::SetPoint("tables");
    EXPECT_THAT(log.lines,
                testing::ElementsAre("Plz set start first.", "Start at 3/24 14:05:09 [TestTimeSpan]",
                                     testing::HasSubstr("1000(ms)"),
                                     "Point at 3/24 14:05:12, last to this passed: 2500(ms) [tables]"));
}

}  // namespace
