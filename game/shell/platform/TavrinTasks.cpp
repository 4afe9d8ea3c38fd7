/*
 * Carries answers from the SDK's thread to the main thread: a task waits under its id until an
 * answer takes it out, and the queue then runs its action in a frame.
 */
#include "game/shell/platform/TavrinTasks.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Runtime.h"
#include "game/shell/platform/Guid.h"
#include "game/shell/platform/StandInSDK.h"

namespace Tavrin::TavrinSDK {

API::API() : tavrinSDKInstance(std::make_unique<StandInSDK>()) {}

API& API::current() {
    return engine::Runtime::current().part<API>();
}

std::string API::AddAction(FlattenAction action) {
    const std::string taskID = NewGuid();
    const std::lock_guard held(_lock);
    actions.emplace(taskID, std::move(action));
    return taskID;
}

void API::PopActionFromNative(const std::string& taskID, const std::string& json, const std::string& error) {
    std::unique_lock held(_lock);
    // Taking the entry out under the lock lets only the first answer to an id through; a second
    // one finds nothing.
    auto task = actions.extract(taskID);
    held.unlock();
    if (!task) return;
    // The action holds references into the scene, which this thread must neither copy nor let go.
    auto action = std::make_shared<decltype(task)>(std::move(task));
    Enqueue([action = std::move(action), json, error] {
        error.empty() ? action->mapped().CallOk(json) : action->mapped().CallError(error);
    });
}

void API::Enqueue(std::function<void()> action) {
    mainThreadQueue.add([action = std::move(action)] {
        // Caught for each action, so one that throws is logged and does not keep the rest of the
        // queue from running.
        try {
            action();
        } catch (const std::exception& error) {
            engine::logError(engine::compose("Error executing main thread action: {0}", error.what()));
        }
    });
}

}  // namespace Tavrin::TavrinSDK
