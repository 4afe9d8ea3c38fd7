#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <unordered_map>

#include "engine/base/Queue.h"
#include "game/shell/platform/NativeInterface.h"

namespace Tavrin::TavrinSDK {

// Who waits for an answer. Both get its text.
struct FlattenAction {
    std::function<void(const std::string&)> successAction, failureAction;

    void CallOk(const std::string& text) const { successAction(text); }
    void CallError(const std::string& text) const { failureAction(text); }
};

// Where the SDK's thread and the main thread meet: the open tasks, and the answers that wait for the next
// frame. It lasts for the whole run.
class API final : public NativeInterface::Callback {
  public:
    API();
    static API& current();

    std::string AddAction(FlattenAction action);  // gives the task's id
    // From any thread. An answer to no open task is dropped.
    void PopActionFromNative(const std::string& taskID, const std::string& json, const std::string& error);
    void callback(const std::string& taskID, const std::string& json, const std::string& error) override {
        PopActionFromNative(taskID, json, error);
    }
    void Enqueue(std::function<void()> action);  // from any thread
    void Drain() { mainThreadQueue.run(); }

    NativeInterface& native() { return *tavrinSDKInstance; }

  private:
    std::mutex _lock;
    std::unordered_map<std::string, FlattenAction> actions;
    engine::ActionQueue mainThreadQueue;
    std::unique_ptr<NativeInterface> tavrinSDKInstance;  // the last, so that its thread ends first
};

}  // namespace Tavrin::TavrinSDK
