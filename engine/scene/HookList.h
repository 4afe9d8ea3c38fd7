#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// The active components that override one of the per-frame hooks, in the order of their creation.
class HookList {
  public:
    using Method = void (Component::*)();

    HookList(Hook hook, Method method) : hook(hook), method(method) {}

    void add(Component& component);  // if its class overrides the hook; takes part from the next run on
    void run();
    void dropInactive();

  private:
    bool drop(Component* component);

    Hook hook;
    Method method;
    std::vector<Component*> members;
    std::vector<Component*> joining;
};

}  // namespace engine
