#pragma once

#include <vector>

#include "engine/scene/HookList.h"

namespace engine {

// The hooks that active components get from the frame.
class FrameHooks {
  public:
    void add(Component& component);
    void runFixedStep() { fixedSteps.run(); }
    void runFrame();
    void runLateFrame();
    void dropInactive();

  private:
    void startNew();

    std::vector<Component*> starting;
    HookList fixedSteps{Hook::fixedStep, &Component::fixedStep};
    HookList frames{Hook::frame, &Component::frame};
    HookList lateFrames{Hook::lateFrame, &Component::lateFrame};
};

}  // namespace engine
