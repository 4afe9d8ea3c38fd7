/*
 * Runs the replay check as a routine on a temporary object and steps the stage until it has ended.
 */
#include "tests/stage/LaneCheck.h"

#include "engine/scene/Object.h"

using RBattleSystem::ReplayVerdict;

namespace {

// Writes through a pointer to the caller's local verdict, so the caller has to stay until this
// routine is over.
engine::Routine<> keepVerdict(engine::Routine<ReplayVerdict> check, ReplayVerdict* verdict) {
    *verdict = co_await check;
}

}  // namespace

ReplayVerdict CheckLaneRecord(const std::shared_ptr<BattleLog>& record, GameStage& stage) {
    ReplayVerdict verdict;
    engine::Component& host = *engine::createObject("Battle")->add<engine::Component>();
    const engine::RoutineHandle running =
        host.start(keepVerdict(RBattleSystem::CheckReplay(record, &host), &verdict));
    while (running) stage.step();
    host.object()->destroy();
    return verdict;
}
