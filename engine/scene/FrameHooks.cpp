/*
 * Starts new components and hands the per-frame hooks to one HookList each. Starting happens
 * before a frame or late frame but not before a fixed step, where HookList skips components that
 * still await it.
 */
#include "engine/scene/FrameHooks.h"

namespace engine {

void FrameHooks::add(Component& component) {
    if (component.awaitsStart) starting.push_back(&component);
    fixedSteps.add(component);
    frames.add(component);
    lateFrames.add(component);
}

void FrameHooks::runFrame() {
    startNew();
    frames.run();
}

void FrameHooks::runLateFrame() {
    startNew();
    lateFrames.run();
}

void FrameHooks::dropInactive() {
    std::erase_if(starting, [](Component* component) { return !component->on; });
    fixedSteps.dropInactive();
    frames.dropInactive();
    lateFrames.dropInactive();
}

// By index: what a `started` hook creates is started too.
void FrameHooks::startNew() {
    for (size_t index = 0; index < starting.size(); ++index) {
        Component* component = starting[index];
        if (!component->on || !component->awaitsStart) continue;
        // Cleared before the call, so a component that gets listed again by its own hook isn't
        // started twice.
        component->awaitsStart = false;
        component->guard([component] { component->started(); });
    }
    starting.clear();
}

}  // namespace engine
