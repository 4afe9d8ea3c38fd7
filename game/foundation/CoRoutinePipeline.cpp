#include "game/foundation/CoRoutinePipeline.h"

#include <utility>

void CoRoutinePipeline::Reset() {
    coroutines.clear();
    activeCoroutineCount = 0;
}

void CoRoutinePipeline::AddCoroutine(engine::Routine<> e) {
    if (!e) return;
    coroutines.push_back(std::make_unique<engine::Steps>(std::move(e)));
    ++activeCoroutineCount;
}

// Each turn takes every routine one step further and then waits as the last of them wants to.
engine::Routine<> CoRoutinePipeline::Run() {
    while (activeCoroutineCount > 0) {
        engine::Wait wait = engine::nextFrame();
        for (size_t i = 0; i < coroutines.size(); ++i) {
            if (!coroutines[i]) continue;
            if (coroutines[i]->next()) {
                wait = coroutines[i]->wait();
            } else {
                coroutines[i].reset();
                --activeCoroutineCount;
            }
        }
        co_await wait;
    }
    Reset();
}
