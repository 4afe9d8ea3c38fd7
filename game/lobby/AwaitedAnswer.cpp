/*
 * Lets the first of several callbacks count as the answer and notices when all are dropped. The
 * wrappers share one State, whose destructor runs once the last holder is gone.
 */
#include "game/lobby/AwaitedAnswer.h"

#include "engine/scene/Runtime.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/TimedActions.h"

struct AwaitedAnswer::State {
    ~State() {
        if (isAnswered || !unanswered || !engine::Runtime::isRunning()) return;
        CoRoutineHub::GetInstance()->start(MiscUtilities::DelayedFrameLambda0Arg(unanswered));
    }

    engine::Handler<> unanswered;
    bool isAnswered = false;
};

AwaitedAnswer::AwaitedAnswer(engine::Handler<> unanswered) : state(std::make_shared<State>()) {
    state->unanswered = std::move(unanswered);
}

engine::Handler<> AwaitedAnswer::Then(engine::Handler<> answer) const {
    return [state = state, answer] {
        // Marked before the call, so an answer that triggers another wrapper doesn't cause a
        // second answer.
        if (!std::exchange(state->isAnswered, true)) answer();
    };
}
