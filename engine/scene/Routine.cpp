#include "engine/scene/Routine.h"

namespace engine {

Steps::Steps(Routine<> routine) {
    if (!routine) throw std::logic_error("started a routine that is none");
    enter(routine.release().promise(), nullptr);
}

void Steps::enter(detail::RoutineFrame& frame, detail::RoutineFrame* awaitedBy) {
    frame.steps = this;
    frame.awaitedBy = awaitedBy;
    innermost = &frame;
}

// Routines hand over to each other through this loop, never by a call: a chain of any length needs no stack.
bool Steps::next() {
    waiting.reset();
    while (innermost && !waiting) {
        detail::RoutineFrame& frame = *innermost;
        frame.handle.resume();
        if (!frame.handle.done()) continue;
        innermost = frame.awaitedBy;
        if (innermost) continue;
        std::exception_ptr error = frame.error;
        frame.handle.destroy();
        if (error) std::rethrow_exception(error);
    }
    return innermost != nullptr;
}

void Steps::stop() {
    waiting.reset();
    while (detail::RoutineFrame* frame = innermost) {
        innermost = frame->awaitedBy;
        frame->handle.destroy();
    }
}

}  // namespace engine
