/*
 * Drives started routines from wait to wait. Execution::resume runs one step and hands the
 * execution, with its new wait, to RoutineScheduler::wait, which files it under the end of the
 * frame, under the routine it waits for, or in the general list. resumeWaiting and
 * resumeEndOfFrame take it from there and resume it again. These lists share ownership of the
 * executions.
 */
#include "engine/scene/RoutineScheduler.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Guard.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"

namespace engine {

bool RoutineHandle::isRunning() const {
    auto routine = execution.lock();
    return routine && !routine->hasEnded();
}

void RoutineHandle::stop() const {
    if (auto routine = execution.lock()) routine->stop();
}

void Execution::resume() {
    if (hasEnded() || running) return;
    // Keeps this object in memory, as the step or end() may drop the other references to it.
    auto alive = shared_from_this();
    bool goesOn = false;
    running = true;
    guarded([this] { return host.description(); }, [&] { goesOn = steps.next(); });
    running = false;
    // A routine that stopped itself during the step is not filed again, even if it reached another
    // wait.
    if (goesOn && !stopped) return scheduler.wait(std::move(alive), steps.wait());
    end();
}

void Execution::stop() {
    if (hasEnded()) return;
    auto alive = shared_from_this();
    stopped = true;
    // The coroutine frames cannot be destroyed while one of them is executing, so a running
    // routine is only marked and resume ends it after the step.
    if (!running) end();
}

void Execution::end() {
    ended = true;
    steps.stop();
    host.forget(*this);
    for (auto& other : std::exchange(joined, {})) {
        // After a stop the joined routines do not run inside the caller's stop(), but in a later
        // resumeWaiting; after a normal end they go on at once.
        if (stopped)
            scheduler.wait(std::move(other), until([] { return true; }));
        else
            other->resume();
    }
}

void RoutineScheduler::wait(std::shared_ptr<Execution> execution, Wait wait) {
    if (wait.kind == Wait::Kind::EndOfFrame) {
        waitingForEnd.push_back(std::move(execution));
        return;
    }
    if (wait.kind == Wait::Kind::Routine) {
        if (auto other = wait.routine.execution.lock()) {
            other->joined.push_back(std::move(execution));
            return;
        }
    }
    waiting.push_back({std::move(execution), std::move(wait), clock.frameNumber, clock.gameTime});
}

void RoutineScheduler::clear() {
    std::exchange(waiting, {}).clear();
    std::exchange(waitingForEnd, {}).clear();
}

// Works on a list of its own: conditions and routines may begin new waits at any time.
void RoutineScheduler::resumeWaiting() {
    auto present = std::exchange(waiting, {});
    // Entries still waiting move up to kept, in their order, and new waits go behind them: if B of
    // A, B, C is resumed and waits again, the list becomes A, C, B.
    auto kept = present.begin();
    for (auto& entry : present) {
        if (entry.execution->hasEnded()) continue;
        if (testGuarded(entry)) {
            entry.execution->resume();
            continue;
        }
        if (&*kept != &entry) *kept = std::move(entry);
        ++kept;
    }
    present.erase(kept, present.end());
    std::move(waiting.begin(), waiting.end(), std::back_inserter(present));
    waiting = std::move(present);
}

void RoutineScheduler::resumeEndOfFrame() {
    for (auto& execution : std::exchange(waitingForEnd, {})) execution->resume();
}

// A condition that throws ends its routine.
bool RoutineScheduler::testGuarded(const Waiting& entry) const {
    Execution& execution = *entry.execution;
    bool over = false, failed = true;
    guarded([&] { return execution.host.description(); },
            [&] {
                over = isOver(entry);
                failed = false;
            });
    // The entry stays listed for now; the next pass drops it because hasEnded() is then true.
    if (failed) execution.stop();
    return over;
}

bool RoutineScheduler::isOver(const Waiting& entry) const {
    if (entry.execution->isOrphan()) return true;  // its next step ends it
    if (entry.wait.kind == Wait::Kind::Condition) return entry.wait.condition();
    // The frame test makes even seconds(0) last: begun in frame 7, it is over in frame 8 at the
    // earliest.
    return clock.frameNumber > entry.frame && clock.hasPassed(entry.wait.seconds, entry.since);
}

}  // namespace engine
