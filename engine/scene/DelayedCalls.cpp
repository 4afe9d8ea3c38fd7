/*
 * Keeps named calls with their targets and start times, and runs those that are due. Cancelling
 * only clears the target; the entry stays until the next run erases it, so indices hold while
 * calls run.
 */
#include "engine/scene/DelayedCalls.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Guard.h"
#include "engine/scene/Clock.h"

namespace engine {

void DelayedCalls::add(Referable& target, std::string name, double seconds, std::function<void()> call) {
    calls.push_back({&target, std::move(name), clock.gameTime, seconds, std::move(call)});
}

void DelayedCalls::cancel(const Referable& target, std::string_view name) {
    for (Call& call : calls)
        if (call.target == &target && call.name == name) call.target = nullptr;
}

bool DelayedCalls::isPending(const Referable& target, std::string_view name) const {
    return std::any_of(calls.begin(), calls.end(),
                       [&](const Call& call) { return call.target == &target && call.name == name; });
}

// A call that runs may add others, for the next frame, and cancel those still to come.
void DelayedCalls::run() {
    std::erase_if(calls, [](const Call& call) { return !call.target; });
    std::vector<size_t> due;
    for (size_t index = 0; index < calls.size(); ++index)
        if (clock.hasPassed(calls[index].seconds, calls[index].since)) due.push_back(index);
    // A call added at 9 for 2 seconds is due at 11, after one added at 10 for half a second. Equal
    // times keep the order of adding.
    std::stable_sort(due.begin(), due.end(), [this](size_t a, size_t b) {
        return calls[a].since + calls[a].seconds < calls[b].since + calls[b].seconds;
    });
    for (size_t index : due) {
        if (!calls[index].target) continue;
        // Moved out first: the call may add others, and a growing vector would move the function
        // while it runs.
        Call call = std::move(calls[index]);
        guarded([&] { return "delayed call " + call.name; }, call.run);
    }
}

}  // namespace engine
