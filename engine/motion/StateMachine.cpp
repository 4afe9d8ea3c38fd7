/*
 * Walks through named states by triggers and plays the clip of the present one. `enter` changes
 * state and clip; `follow` takes transitions as long as a set trigger fits, and the other triggers
 * stay for later states.
 */
#include "engine/motion/StateMachine.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

void StateMachine::enabled() {
    Moving::enabled();
    if (states.empty()) return;
    enter(states.begin()->first);
    follow();
}

void StateMachine::disabled() {
    run.stop();
    triggers.clear();
}

void StateMachine::setTrigger(std::string trigger) {
    triggers.insert(std::move(trigger));
    // While inactive, the trigger is only kept, for `enabled` to follow.
    if (isActive()) follow();
}

void StateMachine::follow() {
    // Each round uses up a trigger, so this ends even if the states form a ring.
    while (const State* state = states.get(present)) {
        const auto& next = state->next;
        const auto used = std::ranges::find_if(
            next, [this](const auto& transition) { return triggers.contains(transition.first); });
        if (used == next.end()) return;
        triggers.erase(used->first);
        enter(std::string(used->second));
    }
}

void StateMachine::enter(const std::string& name) {
    const auto found = states.find(name);
    if (found == states.end()) return logError(description() + " has no state " + name);
    present = name;
    if (found->second.clip)
        run.play(*object(), found->second.clip);
    else
        run.stop();
}

}  // namespace engine
