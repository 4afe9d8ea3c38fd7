/*
 * Takes a component through its life: created once, then enabled and disabled as its switch and
 * its object change, destroyed at the end. `refresh` compares what should be with what is and runs
 * a hook only on a difference, so it may be called at any time. The flags change before their
 * hooks run, so a hook that leads back here finds the new state.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/Runtime.h"

namespace engine {

void Component::setEnabled(bool enabled) {
    if (switchedOn == enabled) return;
    switchedOn = enabled;
    refresh();
}

RoutineHandle Component::start(Routine<> routine) {
    if (isExpired() || !owner || !owner->isActiveInScene()) {
        logWarning(description() + ": a routine can't start on a hidden object");
        return {};
    }
    auto execution = std::make_shared<Execution>(Runtime::current().routines(), *this, std::move(routine));
    execution->place = routines.size();
    // Listed before its first step, which may already end the routine and have it forgotten.
    routines.push_back(execution);
    execution->resume();
    return RoutineHandle(execution);
}

void Component::stopAll() {
    // Goes through a copy, because routines leave the list as they end.
    for (const auto& routine : std::vector(routines)) routine->stop();
}

void Component::forget(const Execution& routine) {
    auto& place = routines[routine.place];
    // The last routine takes the freed place and learns its new index: of three, forgetting the
    // one at 0 moves the one at 2 there. The order of the list is not kept.
    std::swap(place, routines.back());
    place->place = routine.place;
    routines.pop_back();
}

void Component::destroy() {
    if (isExpired() || !owner) return;
    // Switching off first makes `refresh` run `disabled` before `destroyed`.
    switchedOn = false;
    stopAll();
    refresh();
    runDestroyed();
    // One of the hooks may have destroyed the component already; it must not be taken off twice.
    if (isExpired()) return;
    expire();
    Runtime::current().freeLater(owner->takeOff(*this));
}

std::string Component::description() const {
    return (owner ? owner->path() : std::string()) + " (" + (kind ? kind->name : "component") + ")";
}

void Component::create() {
    if (wasCreated || isExpired() || !owner->isActiveInScene()) return;
    wasCreated = true;
    guard([this] { created(); });
}

void Component::refresh() {
    // Needing `wasCreated` keeps `enabled` from running before `created`.
    bool shouldBeOn = switchedOn && wasCreated && !isExpired() && owner->isActiveInScene();
    if (shouldBeOn == on) return;
    on = shouldBeOn;
    if (on) {
        Runtime::current().hooks().add(*this);
        guard([this] { enabled(); });
    } else {
        guard([this] { disabled(); });
    }
}

void Component::runDestroyed() {
    // A component that was never active gets no `destroyed`, as it had no `created` to undo.
    if (!wasCreated || wasDestroyed) return;
    wasDestroyed = true;
    guard([this] { destroyed(); });
}

}  // namespace engine
