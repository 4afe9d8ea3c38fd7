/*
 * Collects actions under a lock and runs them outside it. takeAll moves the whole list out first,
 * so a running action can add others without waiting for a mutex that its own thread holds.
 */
#include "engine/base/Queue.h"

#include <string>
#include <utility>

#include "engine/base/Guard.h"

namespace engine {

void ActionQueue::add(std::function<void()> action) {
    std::lock_guard lock(mutex);
    actions.push_back(std::move(action));
}

void ActionQueue::run() {
    for (const auto& action : takeAll()) guarded([] { return std::string("queued action"); }, action);
}

void ActionQueue::clear() {
    takeAll();
}

std::vector<std::function<void()>> ActionQueue::takeAll() {
    std::lock_guard lock(mutex);
    return std::exchange(actions, {});
}

ActionQueue& mainThreadQueue() {
    static ActionQueue queue;
    return queue;
}

void runOnMainThread(std::function<void()> action) {
    mainThreadQueue().add(std::move(action));
}

}  // namespace engine
