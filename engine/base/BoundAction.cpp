/*
 * Calls an action by its name on a target that may be gone, and carries such a call over to a
 * copied tree. Constants are handed over by pointer, so they must not change while the action
 * runs.
 */
#include "engine/base/BoundAction.h"

#include "engine/base/Log.h"

namespace engine {

void BoundAction::operator()(std::span<const Argument> arguments) const {
    if (!target) return;
    std::vector<Argument> all;
    // Constants go first: with the constant 3 and one argument x the action gets 3, x.
    for (const Constant& constant : constants)
        std::visit(
            [&](const auto& value) { all.push_back({&typeOf<std::decay_t<decltype(value)>>, &value, true}); },
            constant);
    all.insert(all.end(), arguments.begin(), arguments.end());

    ObjectView view = viewOf(*target);
    const Action* found = view.info.action(action);
    if (!found || !(*found)(view.address, all))
        logError(std::string(view.info.name) + " has no action " + action + " for these arguments");
}

// Constants that refer to objects are redirected like the target; where there is no twin, the
// reference stays.
BoundAction BoundAction::forCopy(FunctionRef<Referable*(Referable*)> twinOf) const {
    auto redirect = [&](Ref<Referable>& reference) {
        if (Referable* twin = twinOf(reference)) reference = twin;
    };
    BoundAction copy = *this;
    redirect(copy.target);
    for (Constant& constant : copy.constants)
        if (auto* reference = std::get_if<Ref<Referable>>(&constant)) redirect(*reference);
    return copy;
}

}  // namespace engine
