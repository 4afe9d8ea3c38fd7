#pragma once

#include <functional>
#include <mutex>
#include <vector>

namespace engine {

// Actions that any thread may add and one thread runs.
class ActionQueue {
  public:
    void add(std::function<void()> action);
    void run();  // those present now, in order; later ones wait for the next call
    void clear();

  private:
    std::vector<std::function<void()>> takeAll();

    std::mutex mutex;
    std::vector<std::function<void()>> actions;
};

// The queue that each frame runs before its fixed steps.
ActionQueue& mainThreadQueue();
void runOnMainThread(std::function<void()> action);

}  // namespace engine
